namespace Quorvell.Objects;

public abstract class GenericMappingBase;

public class GenericMapping<TKey, TValue> : GenericMappingBase
{
    public TKey key = default!;
    public TValue value = default!;

    public override string ToString() => $"{key} -> {value}";
}

public class ToggleMapping<TKey> : GenericMapping<TKey, SceneObject[]>;

public class ComplexToggleMapping<TKey> : GenericMapping<TKey, ToggleTarget[]>;

/// <summary>The objects to activate when a state is true, or when it is false. Currently unused.</summary>
public sealed class BoolStateToggleMapping : ToggleMapping<bool>;
