/*
 * Pairs a Korvu's id with the id of a discipline; both default to 0.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class SelectDisciplineRequestData
    {
        [JsonProperty("A")] public int korvuID;
        [JsonProperty("B")] public int disciplineID;
    }
}
