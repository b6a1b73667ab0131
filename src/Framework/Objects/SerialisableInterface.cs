/*
 * Gives access to an interface through either a directly assigned object or a referenced engine
 * object. The assigned one takes precedence. Setting Interface to null goes back to the reference,
 * which counts as null if it is destroyed or not a T.
 */
namespace Quorvell.Objects;

public abstract class SerialisableInterfaceBase
{
    public EngineObject? reference;
}

/// <summary>Holds an object that implements the interface <typeparamref name="T"/>, or null.</summary>
public abstract class SerialisableInterface<T> : SerialisableInterfaceBase where T : class
{
    protected T? overrideInterface;

    [AllowNull]
    public T Interface
    {
        get => overrideInterface ?? (reference.NullIfDestroyed() as T)!;
        set => overrideInterface = value;
    }

    public static Type GetInterfaceType() => typeof(T);

    public void SetReference<U>(U? _reference) where U : EngineObject, T => reference = _reference;

    public static implicit operator bool(SerialisableInterface<T> _wrapper) => _wrapper.Interface is not null;
}
