namespace Quorvell.Objects;

public abstract class SerialisableInterfaceBase
{
    public EngineObject? reference;
}

/// <summary>
/// A field for any implementation of an interface: either an object in the scene, or another object that is assigned in
/// code.
/// </summary>
public abstract class SerialisableInterface<T> : SerialisableInterfaceBase where T : class
{
    protected T? overrideInterface;

    [AllowNull]
    public T Interface
    {
        get => overrideInterface ?? (reference.OrNull() as T)!;
        set => overrideInterface = value;
    }

    public static Type GetInterfaceType() => typeof(T);

    public void SetReference<U>(U? _reference) where U : EngineObject, T => reference = _reference;

    // C# does not allow user-defined conversions to an interface, so there is only one to bool.
    public static implicit operator bool(SerialisableInterface<T> _wrapper) => _wrapper.Interface is not null;
}
