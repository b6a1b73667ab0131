namespace Quorvell.Data;

/// <summary>Turns the public fields of objects into JSON and back.</summary>
public interface IJSONProcessor
{
    string SerialiseObject(object _obj);

    T? DeserialiseObject<T>(string _json);

    /// <summary>Overwrites the fields that the text names; the others keep their values.</summary>
    void PopulateObject(object _obj, string _json);
}
