namespace Quorvell.Data;

/// <summary>Converts the public fields of objects to JSON and back.</summary>
public interface IJSONProcessor
{
    string SerialiseObject(object _obj);

    T? DeserialiseObject<T>(string _json);

    /// <summary>Changes only the fields that occur in the JSON text.</summary>
    void PopulateObject(object _obj, string _json);
}
