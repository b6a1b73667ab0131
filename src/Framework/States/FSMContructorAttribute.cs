namespace Quorvell.GameFramework;

/// <summary>
/// Marks a static method that adds states to the root state machine. Its only parameter is a
/// <see cref="StateMachineConstructor"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FSMContructorAttribute(int _callOrder) : Attribute
{
    /// <summary>Methods with a lower number are called first. If numbers are equal, the class names decide.</summary>
    public int CallOrder { get; } = _callOrder;
}
