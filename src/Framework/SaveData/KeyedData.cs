namespace Quorvell.SaveData;

/// <summary>Currently unused: no profile is saved.</summary>
public enum KeyedDataType { Int = 0, Float = 1, String = 2, Bool = 3 }

/// <summary>A value as it is saved in a file. Currently unused: no profile is saved.</summary>
public sealed class KeyedData
{
    public string? key;
    public KeyedDataType type;
    public string? data;
}

/// <summary>A value in memory: an int, a float, a string or a bool. Currently unused: no profile is saved.</summary>
public readonly record struct TypedData(KeyedDataType type, object? data);
