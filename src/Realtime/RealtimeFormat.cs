/*
 * Turns messages into MessagePack bytes and back with one shared set of options. The generic
 * methods pass a value to the serializer, which asks the two custom formatters before the
 * resolvers. ValueFormatter handles whatever is declared as object, such as the values of room
 * properties, and PackedFormatter moves values that stay serialised. SkipSupportedValue must
 * accept the same input as ValueFormatter.Deserialize, so that packed bytes are held to the same
 * rules as decoded values.
 */
using System.Buffers;
using MessagePack;
using MessagePack.Formatters;
using MessagePack.Resolvers;

namespace Korvu.Realtime;

/// <summary>
/// The format in which the game and its server exchange messages. The values in events and in room properties can be
/// null, booleans, integers, strings and arrays of these.
/// </summary>
public static class RealtimeFormat
{
    // ContractlessStandardResolver has more resolvers than needed, which would delay the start of the game.
    public static MessagePackSerializerOptions Options { get; } = new MessagePackSerializerOptions(
        CompositeResolver.Create(
            [new ValueFormatter(), new PackedFormatter()],
            [
                BuiltinResolver.Instance, DynamicEnumResolver.Instance, DynamicGenericResolver.Instance,
                DynamicContractlessObjectResolver.Instance,
            ]))
        .WithSecurity(MessagePackSecurity.UntrustedData);

    /// <summary>
    /// T, the declared type, selects the formatter. With T as object, ValueFormatter writes the
    /// value and refuses, for example, a RoomChange.
    /// </summary>
    public static byte[] Write<T>(T value) => MessagePackSerializer.Serialize(value, Options);

    /// <summary>
    /// Uses the runtime type, so that a record held in an object variable is written by its members
    /// instead of being refused by ValueFormatter. The value must not be null, because GetType is
    /// called on it.
    /// </summary>
    public static byte[] WriteAsActualType(object value) =>
        MessagePackSerializer.Serialize(value.GetType(), value, Options);

    public static T Read<T>(byte[] bytes) => MessagePackSerializer.Deserialize<T>(bytes, Options);

    /// <summary>Returns a deep copy. Throws if the value cannot be sent.</summary>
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
                case PackedData packed:
                    // These bytes are serialised already.
                    writer.WriteRaw(packed.Bytes);
                    break;
                // Array covariance lets a string[] match here, but not an int[], which reaches the
                // default case and throws.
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
            // NextMessagePackType only peeks. Each supported case must consume exactly one value,
            // or the next array item would be read from the wrong place.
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
                    // Counts the nesting level and throws when it is too deep, before the
                    // recursion can exhaust the stack. The decrement below undoes the step, so
                    // that neighbouring arrays do not add up.
                    options.Security.DepthStep(ref reader);
                    var count = reader.ReadArrayHeader();
                    // The array grows while its items are read, so that a false count cannot use up the memory.
                    var items = new object?[Math.Min(count, 16)];
                    for (var i = 0; i < count; i++)
                    {
                        // For a count of 40, the array grows from 16 to 32 and then to 40 items.
                        // The limit to count makes the final length exact, without trailing nulls.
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

    sealed class PackedFormatter : IMessagePackFormatter<PackedData?>
    {
        public void Serialize(ref MessagePackWriter writer, PackedData? value, MessagePackSerializerOptions options)
        {
            if (value == null)
                writer.WriteNil();
            else
                writer.WriteRaw(value.Bytes);
        }

        /// <summary>
        /// A nil comes back as a PackedData that holds the nil byte, not as null. ToArray copies
        /// the bytes, so the result does not depend on the reader's buffer.
        /// </summary>
        public PackedData? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            var start = reader.Position;
            SkipSupportedValue(ref reader, options);
            return new PackedData(reader.Sequence.Slice(start, reader.Position).ToArray());
        }

        // Throws if the value contains a type that ValueFormatter cannot read. reader.Skip() would accept it.
        static void SkipSupportedValue(ref MessagePackReader reader, MessagePackSerializerOptions options)
        {
            switch (reader.NextMessagePackType)
            {
                case MessagePackType.Nil or MessagePackType.Boolean or MessagePackType.String:
                    reader.Skip();
                    break;
                // Reads the number instead of skipping it, so that one too large for an int fails
                // here as it does in ValueFormatter.
                case MessagePackType.Integer:
                    reader.ReadInt32();
                    break;
                case MessagePackType.Array:
                    options.Security.DepthStep(ref reader);
                    for (var remainingCount = reader.ReadArrayHeader(); remainingCount > 0; remainingCount--)
                        SkipSupportedValue(ref reader, options);
                    reader.Depth--;
                    break;
                default:
                    throw new MessagePackSerializationException($"A {reader.NextMessagePackType} cannot be received.");
            }
        }
    }
}
