using System.Buffers;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace Korvu.Realtime;

/// <summary>
/// How rooms and events are written. Free values are nothing, booleans, integers, texts and arrays of these, and arrive with
/// the type that they were sent with.
/// </summary>
public static class RealtimeFormat
{
    // Only what our records need: to look at all the others would hold up the start of the game.
    public static MessagePackSerializerOptions Options { get; } = new MessagePackSerializerOptions(CompositeResolver.Create(
            [new ValueFormatter(), new PackedFormatter()],
            [BuiltinResolver.Instance, DynamicEnumResolver.Instance, DynamicGenericResolver.Instance, DynamicContractlessObjectResolver.Instance]))
        .WithSecurity(MessagePackSecurity.UntrustedData);

    public static byte[] Write<T>(T value) => MessagePackSerializer.Serialize(value, Options);

    public static byte[] WriteRecord(object record) => MessagePackSerializer.Serialize(record.GetType(), record, Options);

    public static T Read<T>(byte[] bytes) => MessagePackSerializer.Deserialize<T>(bytes, Options);

    /// <summary>The value as it will arrive, which whoever sent it can no longer change. Fails for what cannot be sent.</summary>
    public static T Copy<T>(T value) => Read<T>(Write(value));

    sealed class ValueFormatter : IMessagePackFormatter<object?>
    {
        public void Serialize(ref MessagePackWriter writer, object? value, MessagePackSerializerOptions options)
        {
            switch (value)
            {
                case null:
                    writer.WriteNil();
                    break;
                case bool flag:
                    writer.Write(flag);
                    break;
                case int number:
                    writer.Write(number);
                    break;
                case string text:
                    writer.Write(text);
                    break;
                case Packed packed:
                    writer.WriteRaw(packed.Bytes);
                    break;
                case object?[] items:
                    writer.WriteArrayHeader(items.Length);
                    foreach (var item in items)
                        Serialize(ref writer, item, options);
                    break;
                default:
                    throw new MessagePackSerializationException($"A {value.GetType().Name} cannot be sent.");
            }
        }

        public object? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            switch (reader.NextMessagePackType)
            {
                case MessagePackType.Nil:
                    reader.ReadNil();
                    return null;
                case MessagePackType.Boolean:
                    return reader.ReadBoolean();
                case MessagePackType.Integer:
                    return reader.ReadInt32();
                case MessagePackType.String:
                    return reader.ReadString();
                case MessagePackType.Array:
                    options.Security.DepthStep(ref reader);
                    var count = reader.ReadArrayHeader();
                    // It grows as its items arrive: one that claims to be long may be a few bytes, and hold others like it.
                    var items = new object?[Math.Min(count, 16)];
                    for (var i = 0; i < count; i++)
                    {
                        if (i == items.Length)
                            Array.Resize(ref items, Math.Min(count, 2 * i));
                        items[i] = Deserialize(ref reader, options);
                    }
                    reader.Depth--;
                    return items;
                default:
                    throw new MessagePackSerializationException($"A {reader.NextMessagePackType} cannot be received.");
            }
        }
    }

    sealed class PackedFormatter : IMessagePackFormatter<Packed?>
    {
        public void Serialize(ref MessagePackWriter writer, Packed? value, MessagePackSerializerOptions options)
        {
            if (value == null)
                writer.WriteNil();
            else
                writer.WriteRaw(value.Bytes);
        }

        public Packed? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            var start = reader.Position;
            Check(ref reader, options);
            return new Packed(reader.Sequence.Slice(start, reader.Position).ToArray());
        }

        // Whoever gets it in the end must be able to read it.
        static void Check(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            switch (reader.NextMessagePackType)
            {
                case MessagePackType.Nil or MessagePackType.Boolean or MessagePackType.String:
                    reader.Skip();
                    break;
                case MessagePackType.Integer:
                    reader.ReadInt32();
                    break;
                case MessagePackType.Array:
                    options.Security.DepthStep(ref reader);
                    for (var left = reader.ReadArrayHeader(); left > 0; left--)
                        Check(ref reader, options);
                    reader.Depth--;
                    break;
                default:
                    throw new MessagePackSerializationException($"A {reader.NextMessagePackType} cannot be received.");
            }
        }
    }
}
