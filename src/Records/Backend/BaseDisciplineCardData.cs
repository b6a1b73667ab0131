/*
 * Pairs a discipline, stored as its enum number, with a list of numbers for its base cards; the
 * list starts empty.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>Currently unused.</summary>
    public class BaseDisciplineCardData
    {
        [JsonProperty("A"), EnumValue(typeof(GameEnums.DisciplineEnum))] public int disciplineID;
        [JsonProperty("B")] public List<int> allBaseCards = [];
    }
}
