namespace Varnkit;

/// <summary>Reads or writes the fields of a record, one after the other.</summary>
public sealed class WireFields
{
    readonly List<object?>? written;
    readonly object?[]? read;
    int next;

    internal WireFields(List<object?> written) => this.written = written;

    internal WireFields(object? data) => read = data as object?[];

    public void Field(ref int value) => value = Exchange(value);

    public void Field(ref bool value) => value = Exchange(value);

    public void Field(ref string? value)
    {
        if (written is not null)
            written.Add(value);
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
        if (written is not null)
            written.Add(value.SeralizeData());
        else
            value = ReadCard(Next());
    }

    public void Field(ref CardID[] values)
    {
        if (written is not null)
            written.Add(values.Select(object? (value) => value.SeralizeData()).ToArray());
        else
            values = Array.ConvertAll(Exchange<object?[]>([]), ReadCard);
    }

    public void Field(TargetData value)
    {
        if (written is not null)
            written.Add(value.SeralizeData());
        else
            value.DeseralizeData(Exchange<object?[]>([]));
    }

    public void Field<T>(ref T value) where T : WireRecord, new()
    {
        if (written is not null)
            written.Add(value.SeralizeData());
        else
            value = WireRecord.Read<T>(Next());
    }

    public void Field<T>(ref T[] values) where T : WireRecord, new()
    {
        if (written is not null)
            written.Add(values.Select(object? (value) => value.SeralizeData()).ToArray());
        else
            values = Array.ConvertAll(Exchange<object?[]>([]), WireRecord.Read<T>);
    }

    T Exchange<T>(T value)
    {
        if (written is not null)
        {
            written.Add(value);
            return value;
        }
        var found = Next();
        return found is T typed ? typed : throw Unexpected(found, typeof(T));
    }

    object? Next() => next < read?.Length
        ? read[next++]
        : throw new FormatException($"A match event has no field {next + 1}.");

    static CardID ReadCard(object? data) => data is object?[] and [int id, bool isGold, ..]
        ? new CardID(id, isGold)
        : throw Unexpected(data, typeof(CardID));

    static FormatException Unexpected(object? found, Type wanted) =>
        new($"A match event has {found?.GetType().Name ?? "nothing"} where {wanted.Name} belongs.");
}
