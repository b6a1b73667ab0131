namespace Varnkit;

/// <summary>Either reads or writes the fields of a record, one after the other.</summary>
public sealed class WireFields
{
    readonly List<object?>? output;
    readonly object?[]? input;
    int next;

    internal WireFields(List<object?> written) => this.output = written;

    internal WireFields(object? data) => input = data as object?[];

    public void Field(ref int value) => value = ReadOrWrite(value);

    public void Field(ref bool value) => value = ReadOrWrite(value);

    public void Field(ref string? value)
    {
        if (output is not null)
            output.Add(value);
        else
            value = Next() switch
            {
                null => null,
                string text => text,
                var other => throw Unexpected(other, typeof(string)),
            };
    }

    public void Field(ref CardID value)
    {
        if (output is not null)
            output.Add(value.SeralizeData());
        else
            value = ReadCard(Next());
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
            value = WireRecord.Read<T>(Next());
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
        var found = Next();
        return found is T typed ? typed : throw Unexpected(found, typeof(T));
    }

    object? Next() => next < input?.Length
        ? input[next++]
        : throw new FormatException($"A match event has no field {next + 1}.");

    static CardID ReadCard(object? data) => data is object?[] and [int id, bool isGold, ..]
        ? new CardID(id, isGold)
        : throw Unexpected(data, typeof(CardID));

    static FormatException Unexpected(object? found, Type wanted) =>
        new($"A match event has {found?.GetType().Name ?? "nothing"} where {wanted.Name} belongs.");
}
