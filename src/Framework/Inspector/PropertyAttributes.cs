namespace Quorvell.Attributes;

/// <summary>Tells an editor how to show a field. The game has no editor, so this attribute has no effect.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class PropertyAttribute : Attribute;

public sealed class MinMaxRangeAttribute(float _min, float _max) : PropertyAttribute
{
    public Vector2 MinMaxBounds { get; } = new(_min, _max);

    public MinMaxRangeAttribute(Vector2 _minMaxBounds) : this(_minMaxBounds.X, _minMaxBounds.Y) { }
}

public sealed class ObjectTagAttribute : PropertyAttribute;

public sealed class PhysicsLayerAttribute : PropertyAttribute;

public sealed class ReadOnlyAttribute : PropertyAttribute;

public sealed class ReadOnlyDuringPlayAttribute : PropertyAttribute;

public class SubPropertyLabelAttribute(string _subProperty) : PropertyAttribute
{
    public string SubProperty { get; } = _subProperty;
}
