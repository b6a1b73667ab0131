using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    /// <summary>
    /// The starting cards of a discipline. Currently unused: <c>CardRow.starter</c> marks these cards.
    /// </summary>
    public class BaseDisciplineCardData
    {
        [JsonProperty("A"), NamedBy(typeof(GameEnums.DisciplineEnum))] public int disciplineID;
        [JsonProperty("B")] public List<int> allBaseCards = [];
    }
}
