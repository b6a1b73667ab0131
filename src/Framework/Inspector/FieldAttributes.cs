/// <summary>
/// The field holds the key of an asset of this type, from this group. Idle: templates are code, and no editor reads it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AddressableAttribute(Type typeToSeek, string addressableGroup = "") : Attribute
{
    public Type TypeToSeek { get; } = typeToSeek;

    public string AddressableGroup { get; } = addressableGroup;
}

/// <summary>
/// The field is chosen from the members of an enumeration. Idle: templates are code, and no editor reads it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumDropdownAttribute(Type enumType, bool drawAlphabeticalOrder = false) : Attribute
{
    public Type EnumType { get; } = enumType;

    public bool DrawAlphabeticalOrder { get; } = drawAlphabeticalOrder;
}

/// <summary>An editor of its own shows the field. Idle: templates are code, and no editor reads it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HandledInCustomInspectorAttribute : Attribute;
