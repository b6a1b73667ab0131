namespace Quorvell.Attributes;

/// <summary>The field may be null. Currently unused: only <see cref="ComponentExtensions"/> uses it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IgnoreValidationAttribute : Attribute;
