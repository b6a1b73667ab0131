namespace Quorvell.SaveData;

/// <summary>
/// The type of a value in a <see cref="DataProfile"/>. Profiles are currently unused: the server stores the player's
/// data.
/// </summary>
public enum KeyedDataType { Int = 0, Float = 1, String = 2, Bool = 3 }

/// <summary>A value in the file of a <see cref="DataProfile"/>, converted to text.</summary>
public sealed class KeyedData
{
    public string? key;
    public KeyedDataType type;
    public string? data;
}

/// <summary>A value of a <see cref="DataProfile"/> in memory.</summary>
public readonly record struct TypedData(KeyedDataType type, object? data);
