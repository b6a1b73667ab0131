using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Korvu.Records.Content;

/// <summary>A table is a JSON array with one row per line.</summary>
public static class TableFile
{
    static readonly JsonSerializer RowSerializer = JsonSerializer.Create(new()
    {
        ContractResolver = new RowContractResolver(),
        MissingMemberHandling = MissingMemberHandling.Error,
    });

    /// <summary>Leaves out rows that cannot be read.</summary>
    /// <param name="name">The name of the file in error messages, such as "tables/Cards.json".</param>
    public static List<RowWithLineNumber<T>> Read<T>(string path, string name, Action<ContentFault> report)
    {
        var rows = new List<RowWithLineNumber<T>>();
        void ReportFault(int lineNumber, string reason) => report(new ContentFault(new(name, lineNumber), reason));

        if (!File.Exists(path))
        {
            ReportFault(lineNumber: 0, "The file is missing.");
            return rows;
        }

        var lines = File.ReadAllLines(path);
        var lastLineIndex = Array.FindLastIndex(lines, line => line.Length > 0);
        if (lastLineIndex < 1 || lines[0] != "[" || lines[lastLineIndex] != "]")
        {
            ReportFault(lineNumber: 0, "The first line has to be \"[\" and the last one \"]\".");
            return rows;
        }

        for (var i = 1; i < lastLineIndex; i++)
        {
            var lineNumber = i + 1;
            var hasComma = lines[i].EndsWith(',');
            var isLastRow = i == lastLineIndex - 1;
            if (hasComma == isLastRow)
                ReportFault(lineNumber,
                    hasComma ? "The last row ends with a comma." : "The row ends without a comma.");
            try
            {
                using var reader = new JsonTextReader(new StringReader(hasComma ? lines[i][..^1] : lines[i]));
                var row = RowSerializer.Deserialize<T>(reader)
                    ?? throw new JsonSerializationException("The row is empty.");
                rows.Add(new RowWithLineNumber<T>(new(name, lineNumber), row));
                if (reader.Read())
                    ReportFault(lineNumber, "There is more than one row on the line.");
            }
            catch (JsonException error)
            {
                ReportFault(lineNumber, RemovePosition(error.Message));
            }
        }
        return rows;
    }

    /// <summary>The position in the message is relative to the row, not to the file.</summary>
    static string RemovePosition(string message) => message.Split(" Path '")[0].TrimEnd();

    class RowContractResolver : DefaultContractResolver
    {
        /// <summary>The default provider compiles setters, which takes longer than reading all tables.</summary>
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) =>
            new ReflectionValueProvider(member);

        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
        {
            const string designerNote = "note";
            var properties = base.CreateProperties(type, memberSerialization);
            // Without this property, a note in a row would be reported as an unknown member.
            properties.Add(
                new JsonProperty { PropertyName = designerNote, PropertyType = typeof(string), Ignored = true });
            return properties;
        }

        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            // Tables use the names in the code, not the short names in JsonProperty attributes.
            property.PropertyName = member.Name;
            if (member.GetCustomAttribute<EnumValueAttribute>() is { } enumValue)
                property.Converter = new EnumNameConverter(enumValue.EnumType);
            return property;
        }
    }

    class EnumNameConverter(Type enumType) : JsonConverter<int>
    {
        public override int ReadJson(JsonReader reader, Type objectType, int existingValue, bool hasExistingValue,
            JsonSerializer serializer) =>
            reader.Value switch
            {
                long number => (int)number,
                string text when Enum.TryParse(enumType, text, out var enumValue) => (int)enumValue,
                _ => throw new JsonSerializationException($"\"{reader.Value}\" is no {enumType.Name}."),
            };

        public override void WriteJson(JsonWriter writer, int value, JsonSerializer serializer) =>
            writer.WriteValue(value);
    }
}
