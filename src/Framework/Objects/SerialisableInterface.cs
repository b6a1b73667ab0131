namespace Quorvell.Objects;

public abstract class SerialisableInterfaceBase
{
    public EngineObject? reference;
}

/// <summary>
/// A field for whatever implements an interface: an object of the scene, or another one that code sets in its place.
/// </summary>
public abstract class SerialisableInterface<T> : SerialisableInterfaceBase where T : class
{
    protected T? overrideInterface;

    [AllowNull]
    public T Interface
    {
        get => overrideInterface ?? (reference.OrNone() as T)!;
        set => overrideInterface = value;
    }

    public static Type GetInterfaceType() => typeof(T);

    public void SetReference<U>(U? _reference) where U : EngineObject, T => reference = _reference;

    // An interface cannot be the target of a conversion of its own.
    public static implicit operator bool(SerialisableInterface<T> _wrapper) => _wrapper.Interface is not null;
}
