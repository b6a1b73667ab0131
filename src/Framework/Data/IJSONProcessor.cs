namespace Quorvell.Data;

/// <summary>Only public fields are converted.</summary>
public interface IJSONProcessor
{
    string SerialiseObject(object _obj);

    T? DeserialiseObject<T>(string _json);

    /// <summary>Changes only the fields that occur in the JSON text.</summary>
    void PopulateObject(object _obj, string _json);
}
