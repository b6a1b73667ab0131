namespace Varnkit;

/// <summary>Either reads or writes the fields of a record, one after the other.</summary>
public sealed class WireFields
{
    readonly List<object?>? output;
    readonly object?[]? input;
    int nextIndex;

    internal WireFields(List<object?> output) => this.output = output;

    internal WireFields(object? data) => input = data as object?[];

    public void Field(ref int value) => value = ReadOrWrite(value);

    public void Field(ref bool value) => value = ReadOrWrite(value);

    public void Field(ref string? value)
    {
        if (output is not null)
            output.Add(value);
        else
            value = ReadNext() switch
            {
                null => null,
                string text => text,
                var other => throw CreateTypeException(other, typeof(string)),
            };
    }

    public void Field(ref CardID value)
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value = ReadCard(ReadNext());
    }

    public void Field(ref CardID[] values)
    {
        if (output is not null)
            output.Add(values.Select(object? (value) => value.SeralizeData()).ToArray());
        else
            values = Array.ConvertAll(ReadOrWrite<object?[]>([]), ReadCard);
    }

    public void Field(TargetData value)
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value.DeseralizeData(ReadOrWrite<object?[]>([]));
    }

    public void Field<T>(ref T value) where T : WireRecord, new()
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value = WireRecord.Read<T>(ReadNext());
    }

    public void Field<T>(ref T[] values) where T : WireRecord, new()
    {
        if (output is not null)
            output.Add(values.Select(object? (value) => value.SeralizeData()).ToArray());
        else
            values = Array.ConvertAll(ReadOrWrite<object?[]>([]), WireRecord.Read<T>);
    }

    T ReadOrWrite<T>(T value)
    {
        if (output is not null)
        {
            output.Add(value);
            return value;
        }
        var found = ReadNext();
        return found is T typed ? typed : throw CreateTypeException(found, typeof(T));
    }

    object? ReadNext() => nextIndex < input?.Length
        ? input[nextIndex++]
        : throw new FormatException($"A match event has no field {nextIndex + 1}.");

    static CardID ReadCard(object? data) => data is object?[] and [int id, bool isGold, ..]
        ? new CardID(id, isGold)
        : throw CreateTypeException(data, typeof(CardID));

    static FormatException CreateTypeException(object? found, Type expected) =>
        new($"A match event has {found?.GetType().Name ?? "nothing"} where {expected.Name} belongs.");
}
