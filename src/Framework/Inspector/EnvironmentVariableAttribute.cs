using Quorvell.Attributes;

namespace Quorvell.Environment;

/// <summary>Currently unused.</summary>
public sealed class EnvironmentVariableAttribute : PropertyAttribute;
