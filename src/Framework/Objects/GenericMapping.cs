namespace Quorvell.Objects;

/// <summary>Currently unused.</summary>
public abstract class GenericMappingBase;

/// <summary>A key and its value. Currently unused: the game uses dictionaries.</summary>
public class GenericMapping<TKey, TValue> : GenericMappingBase
{
    public TKey key = default!;
    public TValue value = default!;

    public override string ToString() => $"{key} -> {value}";
}

/// <summary>A key, and the objects that are active while it is selected. Currently unused.</summary>
public class ToggleMapping<TKey> : GenericMapping<TKey, SceneObject[]>;

/// <summary>A key, and the objects and components that are enabled while it is selected. Currently unused.</summary>
public class ComplexToggleMapping<TKey> : GenericMapping<TKey, ToggleTarget[]>;

/// <summary>Currently unused.</summary>
public sealed class BoolStateToggleMapping : ToggleMapping<bool>;
