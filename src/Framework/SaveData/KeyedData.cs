namespace Quorvell.SaveData;

/// <summary>The type of a value in a <see cref="DataProfile"/>. Currently unused.</summary>
public enum KeyedDataType { Int = 0, Float = 1, String = 2, Bool = 3 }

public sealed class KeyedData
{
    public string? key;
    public KeyedDataType type;
    public string? data;
}

public readonly record struct TypedData(KeyedDataType type, object? data);
