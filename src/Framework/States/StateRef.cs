/*
 * Holds a state's name and, if it was made from a state object, that object too. A null of either
 * kind gives an empty reference.
 */
namespace Quorvell.GameFramework;

/// <summary>Lets callers pass either a state or its name.</summary>
public readonly struct StateRef
{
    StateRef(string? name, BaseState? state) => (Name, State) = (name, state);

    public string? Name { get; }

    public BaseState? State { get; }

    public static implicit operator StateRef(string? name) => new(name, null);

    public static implicit operator StateRef(BaseState? state) => new(state?.Name, state);

    public override string ToString() => Name ?? "<None>";
}
