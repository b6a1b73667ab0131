namespace Varnkit;

/// <summary>
/// A record in a match event. It is sent as an array of its fields, and a record within it is an array within that.
/// Each record lists its fields once, for reading and writing.
/// </summary>
public abstract class WireRecord
{
    public virtual object?[]? SeralizeData()
    {
        var written = new List<object?>();
        Exchange(new WireFields(written));
        return [.. written];
    }

    /// <summary>
    /// Reads the record from an array. Throws if the array lacks a value, or if one has the wrong type.
    /// </summary>
    public virtual void DeseralizeData(object? data) => Exchange(new WireFields(data));

    public static T Read<T>(object? data) where T : WireRecord, new()
    {
        var record = new T();
        record.DeseralizeData(data);
        return record;
    }

    protected internal virtual void Exchange(WireFields fields) { }
}
