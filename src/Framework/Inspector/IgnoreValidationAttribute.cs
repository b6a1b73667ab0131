namespace Quorvell.Attributes;

/// <summary>Marks a field that may be null. Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IgnoreValidationAttribute : Attribute;
