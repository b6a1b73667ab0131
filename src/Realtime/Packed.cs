namespace Korvu.Realtime;

/// <summary>A value as it travels. Whoever only keeps it or passes it on need not unpack it, and knows how large it is.</summary>
public sealed class Packed
{
    public Packed(byte[] bytes) => Bytes = bytes;

    public byte[] Bytes { get; }

    public int Length => Bytes.Length;

    /// <summary>Packs what may be sent in an event: nothing, a boolean, an integer, a text, or an array of these.</summary>
    public static Packed Value(object? value) => new(RealtimeFormat.Write(value));

    /// <summary>Packs a record, of the type that it has.</summary>
    public static Packed Record(object record) => new(RealtimeFormat.WriteRecord(record));

    /// <summary>The value that was packed.</summary>
    public object? Open() => RealtimeFormat.Read<object?>(Bytes);
}
