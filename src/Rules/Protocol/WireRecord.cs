namespace Varnkit;

/// <summary>
/// A record in a match event. It is sent as an array of its fields, and nested records as nested arrays.
/// </summary>
public abstract class WireRecord
{
    public virtual object?[]? SeralizeData()
    {
        var values = new List<object?>();
        ReadOrWrite(new WireFields(values));
        return [.. values];
    }

    /// <summary>Reads the record from an array. Throws if a value is missing or has the wrong type.</summary>
    public virtual void DeseralizeData(object? data) => ReadOrWrite(new WireFields(data));

    public static T Read<T>(object? data) where T : WireRecord, new()
    {
        var record = new T();
        record.DeseralizeData(data);
        return record;
    }

    /// <summary>Lists the fields of the record, both for reading and for writing.</summary>
    protected internal virtual void ReadOrWrite(WireFields fields) { }
}
