namespace Varnkit;

/// <summary>
/// A record as match events carry it: its fields one after the other in an array, records in it as arrays of their own. Each
/// record names its fields once, for writing and reading alike.
/// </summary>
public abstract class WireRecord
{
    public virtual object?[]? SeralizeData()
    {
        var written = new List<object?>();
        Exchange(new WireFields(written));
        return [.. written];
    }

    /// <summary>Fails for anything but an array with a value of the right type for each field.</summary>
    public virtual void DeseralizeData(object? data) => Exchange(new WireFields(data));

    public static T Read<T>(object? data) where T : WireRecord, new()
    {
        var record = new T();
        record.DeseralizeData(data);
        return record;
    }

    protected internal virtual void Exchange(WireFields fields) { }
}
