using Quorvell.Attributes;

namespace Quorvell.Environment;

/// <summary>Marks a field whose value comes from <see cref="EnvironmentSettings"/>. Currently unused.</summary>
public sealed class EnvironmentVariableAttribute : PropertyAttribute;
