using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Korvu.Records.Content;

/// <summary>Reads a table: a JSON array with one row per line. Rows that cannot be read are omitted.</summary>
public static class TableFile
{
    static readonly JsonSerializer serializer = JsonSerializer.Create(new()
    {
        ContractResolver = new RowContractResolver(),
        MissingMemberHandling = MissingMemberHandling.Error,
    });

    /// <param name="name">The file as it is named in faults, such as "tables/Cards.json".</param>
    /// <param name="report">Called for every fault.</param>
    public static List<Row<T>> Read<T>(string path, string name, Action<ContentFault> report)
    {
        var rows = new List<Row<T>>();
        void ReportFault(int lineNumber, string reason) => report(new ContentFault(new(name, lineNumber), reason));

        if (!File.Exists(path))
        {
            ReportFault(0, "The file is missing.");
            return rows;
        }

        var lines = File.ReadAllLines(path);
        var lastIndex = Array.FindLastIndex(lines, line => line.Length > 0);
        if (lastIndex < 1 || lines[0] != "[" || lines[lastIndex] != "]")
        {
            ReportFault(0, "The first line has to be \"[\" and the last one \"]\".");
            return rows;
        }

        for (var i = 1; i < lastIndex; i++)
        {
            var hasComma = lines[i].EndsWith(',');
            if (hasComma == (i == lastIndex - 1))
                ReportFault(i + 1, hasComma ? "The last row ends with a comma." : "The row ends without a comma.");
            try
            {
                using var reader = new JsonTextReader(new StringReader(hasComma ? lines[i][..^1] : lines[i]));
                var row = serializer.Deserialize<T>(reader)
                    ?? throw new JsonSerializationException("The row is empty.");
                rows.Add(new Row<T>(new(name, i + 1), row));
                if (reader.Read())
                    ReportFault(i + 1, "There is more than one row on the line.");
            }
            catch (JsonException error)
            {
                ReportFault(i + 1, RemovePosition(error.Message));
            }
        }
        return rows;
    }

    /// <summary>Removes the position from an error message, because it refers to the row and not to the file.</summary>
    static string RemovePosition(string message) => message.Split(" Path '")[0].TrimEnd();

    /// <summary>
    /// Reads each field by its name in the code, accepts the names of enumeration values instead of their numbers,
    /// and ignores the field "note".
    /// </summary>
    class RowContractResolver : DefaultContractResolver
    {
        /// <summary>
        /// Uses plain reflection. Compiling a setter for each member would take longer than reading all tables.
        /// </summary>
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
            new ReflectionValueProvider(member);

        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            var properties = base.CreateProperties(type, memberSerialization);
            properties.Add(new JsonProperty { PropertyName = "note", PropertyType = typeof(string), Ignored = true });
            return properties;
        }

        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            property.PropertyName = member.Name;
            if (member.GetCustomAttribute<NamedByAttribute>() is { } namedBy)
                property.Converter = new EnumNameConverter(namedBy.Enumeration);
            return property;
        }
    }

    class EnumNameConverter(Type enumeration) : JsonConverter<int>
    {
        public override int ReadJson(JsonReader reader, Type objectType, int existingValue, bool hasExistingValue,
            JsonSerializer serializer) =>
            reader.Value switch
            {
                long number => (int)number,
                string text when Enum.TryParse(enumeration, text, out var enumValue) => (int)enumValue,
                _ => throw new JsonSerializationException($"\"{reader.Value}\" is no {enumeration.Name}."),
            };

        public override void WriteJson(JsonWriter writer, int value, JsonSerializer serializer) =>
            writer.WriteValue(value);
    }
}
