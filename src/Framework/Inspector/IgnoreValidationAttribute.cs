namespace Quorvell.Attributes;

/// <summary>The field may stay empty.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IgnoreValidationAttribute : Attribute;
