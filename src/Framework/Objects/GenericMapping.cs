namespace Quorvell.Objects;

/// <summary>Currently unused.</summary>
public abstract class GenericMappingBase;

/// <summary>Currently unused.</summary>
public class GenericMapping<TKey, TValue> : GenericMappingBase
{
    public TKey key = default!;
    public TValue value = default!;

    public override string ToString() => $"{key} -> {value}";
}

/// <summary>Currently unused.</summary>
public class ToggleMapping<TKey> : GenericMapping<TKey, SceneObject[]>;

/// <summary>Currently unused.</summary>
public class ComplexToggleMapping<TKey> : GenericMapping<TKey, ToggleTarget[]>;

/// <summary>Currently unused.</summary>
public sealed class BoolStateToggleMapping : ToggleMapping<bool>;
