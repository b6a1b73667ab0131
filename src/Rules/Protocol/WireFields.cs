/*
 * Lets a record describe its fields once and use that description for both directions. A list
 * given to the constructor selects writing, and each call appends one element; received data
 * selects reading, and each call takes the next element. Fields have no names on the wire, so they
 * are matched by position alone. Missing fields and wrong types end in a FormatException, while
 * surplus elements at the end are ignored.
 */
namespace Varnkit;

/// <summary>Either reads or writes the fields of a record, one after the other.</summary>
public sealed class WireFields
{
    /// <summary>
    /// A non-null output means writing; each method tests it to choose its direction.
    /// </summary>
    readonly List<object?>? output;
    readonly object?[]? input;
    int nextIndex;

    internal WireFields(List<object?> output) => this.output = output;

    /// <summary>
    /// Data that is not an array leaves input null. A record without fields still loads from it,
    /// but reading any field throws.
    /// </summary>
    internal WireFields(object? data) => input = data as object?[];

    public void ReadOrWrite(ref int value) => value = ReadOrWriteValue(value);

    public void ReadOrWrite(ref bool value) => value = ReadOrWriteValue(value);

    /// <summary>
    /// Has its own switch because null is a valid string here, whereas the typed ReadNextField
    /// rejects null.
    /// </summary>
    public void ReadOrWrite(ref string? value)
    {
        if (output is not null)
            output.Add(value);
        else
            value = ReadNextField() switch
            {
                null => null,
                string text => text,
                var other => throw CreateTypeException(other, typeof(string)),
            };
    }

    public void ReadOrWrite(ref CardID value)
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value = ToCardID(ReadNextField());
    }

    public void ReadOrWrite(ref CardID[] values)
    {
        if (output is not null)
            output.Add(values.Select(object? (value) => value.SeralizeData()).ToArray());
        else
            values = Array.ConvertAll(ReadNextField<object?[]>(), ToCardID);
    }

    /// <summary>
    /// Takes no ref, because reading fills the existing object instead of replacing it.
    /// </summary>
    public void ReadOrWrite(TargetData value)
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value.DeseralizeData(ReadNextField<object?[]>());
    }

    public void ReadOrWrite<T>(ref T value) where T : WireRecord, new()
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value = WireRecord.Read<T>(ReadNextField());
    }

    public void ReadOrWrite<T>(ref T[] values) where T : WireRecord, new()
    {
        if (output is not null)
            output.Add(values.Select(object? (value) => value.SeralizeData()).ToArray());
        else
            values = Array.ConvertAll(ReadNextField<object?[]>(), WireRecord.Read<T>);
    }

    /// <summary>
    /// When writing, it returns the value unchanged, so the caller's assignment has no effect.
    /// </summary>
    T ReadOrWriteValue<T>(T value)
    {
        if (output is null)
            return ReadNextField<T>();
        output.Add(value);
        return value;
    }

    /// <summary>
    /// The type must match exactly: a boxed long is rejected where an int is expected.
    /// </summary>
    T ReadNextField<T>()
    {
        var fieldValue = ReadNextField();
        return fieldValue is T typedValue ? typedValue : throw CreateTypeException(fieldValue, typeof(T));
    }

    /// <summary>
    /// A null input makes the comparison false and so throws too. The message counts from 1: a
    /// third read from two elements reports field 3.
    /// </summary>
    object? ReadNextField() => nextIndex < input?.Length
        ? input[nextIndex++]
        : throw new FormatException($"A match event has no field {nextIndex + 1}.");

    /// <summary>
    /// Needs an int and then a bool; further elements are ignored.
    /// </summary>
    static CardID ToCardID(object? data) => data is object?[] and [int id, bool isGold, ..]
        ? new CardID(id, isGold)
        : throw CreateTypeException(data, typeof(CardID));

    static FormatException CreateTypeException(object? found, Type expected) =>
        new($"A match event has {found?.GetType().Name ?? "nothing"} where {expected.Name} belongs.");
}
