namespace Quorvell.GameFramework;

/// <summary>
/// Marks a static method that adds states to the root state machine. The method must have one parameter, a
/// <see cref="StateMachineConstructor"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FSMContructorAttribute(int _callOrder) : Attribute
{
    public int CallOrder { get; } = _callOrder;
}
