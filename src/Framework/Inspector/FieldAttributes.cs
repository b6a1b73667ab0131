/// <summary>
/// The field contains the key of an asset of this type and group. Currently unused: templates are written in code, and
/// there is no editor.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AddressableAttribute(Type typeToSeek, string addressableGroup = "") : Attribute
{
    public Type TypeToSeek { get; } = typeToSeek;

    public string AddressableGroup { get; } = addressableGroup;
}

/// <summary>
/// The field is selected from the members of an enumeration. Currently unused: templates are written in code, and there
/// is no editor.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumDropdownAttribute(Type enumType, bool drawAlphabeticalOrder = false) : Attribute
{
    public Type EnumType { get; } = enumType;

    public bool DrawAlphabeticalOrder { get; } = drawAlphabeticalOrder;
}

/// <summary>
/// The field has a custom editor. Currently unused: templates are written in code, and there is no editor.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HandledInCustomInspectorAttribute : Attribute;
