namespace Quorvell.GameFramework;

/// <summary>
/// Marks a static method that adds states to the root state machine. The method has one parameter, a
/// <see cref="StateMachineConstructor"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FSMContructorAttribute(int _callOrder) : Attribute
{
    /// <summary>
    /// Methods with a lower number are called first. Methods with the same number are called in the order of their
    /// class names.
    /// </summary>
    public int CallOrder { get; } = _callOrder;
}
