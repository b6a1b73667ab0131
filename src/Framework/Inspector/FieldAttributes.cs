/// <summary>Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AddressableAttribute(Type typeToSeek, string addressableGroup = "") : Attribute
{
    /// <summary>
    /// The attribute cannot be written without a type, which has to be a typeof expression because
    /// attribute arguments are constants.
    /// </summary>
    public Type TypeToSeek { get; } = typeToSeek;

    public string AddressableGroup { get; } = addressableGroup;
}

/// <summary>Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumDropdownAttribute(Type enumType, bool drawAlphabeticalOrder = false) : Attribute
{
    public Type EnumType { get; } = enumType;

    /// <summary>
    /// Stays false unless the second argument is given, as in EnumDropdown(typeof(DayOfWeek),
    /// true).
    /// </summary>
    public bool DrawAlphabeticalOrder { get; } = drawAlphabeticalOrder;
}

/// <summary>Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HandledInCustomInspectorAttribute : Attribute;
