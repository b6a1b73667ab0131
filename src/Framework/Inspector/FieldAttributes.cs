/// <summary>Marks a field that contains the key of an asset. Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AddressableAttribute(Type typeToSeek, string addressableGroup = "") : Attribute
{
    public Type TypeToSeek { get; } = typeToSeek;

    public string AddressableGroup { get; } = addressableGroup;
}

/// <summary>Marks a field whose value is selected from the members of an enumeration. Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumDropdownAttribute(Type enumType, bool drawAlphabeticalOrder = false) : Attribute
{
    public Type EnumType { get; } = enumType;

    public bool DrawAlphabeticalOrder { get; } = drawAlphabeticalOrder;
}

/// <summary>Marks a field that an editor shows in its own way. Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HandledInCustomInspectorAttribute : Attribute;
