namespace Korvu.Realtime;

/// <summary>A serialised value. It can be stored and sent without being deserialised.</summary>
public sealed class Packed
{
    public Packed(byte[] bytes) => Bytes = bytes;

    public byte[] Bytes { get; }

    public int Length => Bytes.Length;

    /// <summary>Serialises a value for an event: null, a boolean, an integer, a string, or an array of these.</summary>
    public static Packed Value(object? value) => new(RealtimeFormat.Write(value));

    /// <summary>Serialises a record according to its actual type.</summary>
    public static Packed Record(object record) => new(RealtimeFormat.WriteAsActualType(record));

    /// <summary>Deserialises the value of an event.</summary>
    public object? Unpack() => RealtimeFormat.Read<object?>(Bytes);
}
