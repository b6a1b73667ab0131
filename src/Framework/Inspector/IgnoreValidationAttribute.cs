namespace Quorvell.Attributes;

/// <summary>Marks a field that may stay unassigned. Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IgnoreValidationAttribute : Attribute;
