namespace Varnkit;

/// <summary>A message or a part of one, which is sent as an array of its fields.</summary>
public abstract class WireRecord
{
    public virtual object?[]? SeralizeData()
    {
        var output = new List<object?>();
        // WireFields has two constructors: this one takes a list to write into, the other one takes data to read.
        ReadOrWrite(new WireFields(output));
        return [.. output];
    }

    public virtual void DeseralizeData(object? data) => ReadOrWrite(new WireFields(data));

    public static T Read<T>(object? data) where T : WireRecord, new()
    {
        var record = new T();
        record.DeseralizeData(data);
        return record;
    }

    /// <summary>Must call <c>fields.ReadOrWrite</c> for each field of the record.</summary>
    protected internal virtual void ReadOrWrite(WireFields fields) { }
}
