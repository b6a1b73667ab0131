namespace Quorvell.GameFramework;

/// <summary>
/// Marks a static method that adds its part to the root state machine at start-up. It takes one
/// <see cref="StateMachineConstructor"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FSMContructorAttribute(int _callOrder) : Attribute
{
    /// <summary>The lowest is called first; the names of the classes settle ties.</summary>
    public int CallOrder { get; } = _callOrder;
}
