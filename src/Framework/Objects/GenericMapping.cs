namespace Quorvell.Objects;

public abstract class GenericMappingBase;

/// <summary>One line of a table that pairs keys with values.</summary>
public class GenericMapping<TKey, TValue> : GenericMappingBase
{
    public TKey key = default!;
    public TValue value = default!;

    public override string ToString() => $"{key} -> {value}";
}

/// <summary>The objects that are on for a key.</summary>
public class ToggleMapping<TKey> : GenericMapping<TKey, SceneObject[]>;

/// <summary>The objects and components that are on for a key.</summary>
public class ComplexToggleMapping<TKey> : GenericMapping<TKey, ToggleTarget[]>;

/// <summary>Idle: the game switches its objects itself.</summary>
public sealed class BoolStateToggleMapping : ToggleMapping<bool>;
