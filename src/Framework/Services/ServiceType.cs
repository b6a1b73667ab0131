/*
 * Keeps only the assembly-qualified name of a type and resolves it on each read of Type, which
 * gives null if there is no name or the type cannot be found.
 */
namespace Quorvell.GameFramework;

/// <summary>Refers to a service class by its name.</summary>
public readonly struct ServiceType(Type? _type) : IEquatable<ServiceType>
{
    public static readonly ServiceType None;

    readonly string? typeName = _type?.AssemblyQualifiedName;

    public Type? Type => IsNone ? null : System.Type.GetType(typeName!);

    bool IsNone => string.IsNullOrWhiteSpace(typeName);

    public bool Equals(ServiceType other) => typeName == other.typeName || IsNone && other.IsNone;

    public override bool Equals(object? obj) => obj is ServiceType other && Equals(other);

    /// <summary>
    /// Equals treats null and blank names as equal, so they must share one hash code.
    /// </summary>
    public override int GetHashCode() => IsNone ? 0 : typeName!.GetHashCode();

    public override string ToString() => IsNone ? "<None>" : Type?.FullName ?? $"<Not Found> ({typeName})";

    public static implicit operator ServiceType(Type? _type) => new(_type);

    public static bool operator ==(ServiceType a, ServiceType b) => a.Equals(b);

    public static bool operator !=(ServiceType a, ServiceType b) => !a.Equals(b);
}
