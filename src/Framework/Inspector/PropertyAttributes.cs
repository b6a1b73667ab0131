namespace Quorvell.Attributes;

/// <summary>Determines how an editor shows a field. Has no effect in the game.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class PropertyAttribute : Attribute;

/// <summary>Currently unused: templates are written in code, and there is no editor.</summary>
public sealed class MinMaxRangeAttribute(float _min, float _max) : PropertyAttribute
{
    public Vector2 MinMaxBounds { get; } = new(_min, _max);

    public MinMaxRangeAttribute(Vector2 _minMaxBounds) : this(_minMaxBounds.X, _minMaxBounds.Y) { }
}

/// <summary>Currently unused: templates are written in code, and there is no editor.</summary>
public sealed class ObjectTagAttribute : PropertyAttribute;

/// <summary>Currently unused: templates are written in code, and there is no editor.</summary>
public sealed class PhysicsLayerAttribute : PropertyAttribute;

/// <summary>Currently unused: templates are written in code, and there is no editor.</summary>
public sealed class ReadOnlyAttribute : PropertyAttribute;

/// <summary>Currently unused: templates are written in code, and there is no editor.</summary>
public sealed class ReadOnlyDuringPlayAttribute : PropertyAttribute;

/// <summary>
/// An editor labels the field with the value of one of its properties. Currently unused: templates are written in code,
/// and there is no editor.
/// </summary>
public class SubPropertyLabelAttribute(string _subProperty) : PropertyAttribute
{
    public string SubProperty { get; } = _subProperty;
}
