namespace Korvu.Realtime;

/// <summary>A serialised value that can be stored and sent without being deserialised.</summary>
public sealed class PackedData
{
    public PackedData(byte[] bytes) => Bytes = bytes;

    public byte[] Bytes { get; }

    public int Length => Bytes.Length;

    /// <summary>Accepts null, booleans, integers, strings and arrays of these.</summary>
    public static PackedData Value(object? value) => new(RealtimeFormat.Write(value));

    public static PackedData FromRecord(object record) => new(RealtimeFormat.WriteAsActualType(record));

    public object? UnpackValue() => RealtimeFormat.Read<object?>(Bytes);
}
