namespace Quorvell.Objects;

/// <summary>Currently unused: the game uses dictionaries.</summary>
public abstract class GenericMappingBase;

/// <summary>A pair of a key and a value in a table. Currently unused: the game uses dictionaries.</summary>
public class GenericMapping<TKey, TValue> : GenericMappingBase
{
    public TKey key = default!;
    public TValue value = default!;

    public override string ToString() => $"{key} -> {value}";
}

/// <summary>
/// The objects that are active while a key is selected. Currently unused: the game activates its objects directly.
/// </summary>
public class ToggleMapping<TKey> : GenericMapping<TKey, SceneObject[]>;

/// <summary>
/// The objects and components that are enabled while a key is selected. Currently unused: the game activates its
/// objects directly.
/// </summary>
public class ComplexToggleMapping<TKey> : GenericMapping<TKey, ToggleTarget[]>;

/// <summary>Currently unused: the game activates its objects directly.</summary>
public sealed class BoolStateToggleMapping : ToggleMapping<bool>;
