using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class TrackedChest
    {
        /// <summary>Tells the tutorial's chest from all others.</summary>
        public const int TutorialRarity = 255;

        [JsonProperty("A")] public int korvID;

        /// <summary>Unique among the chests of one creature.</summary>
        [JsonProperty("B")] public int chestID;

        /// <summary>When it opens; not set while unlocking has not started.</summary>
        [JsonProperty("C")] public DateTime unlockTimer;
        [JsonProperty("D")] public int chestRarity;

        /// <summary>Zozove that open it at once when its whole time is left.</summary>
        [JsonProperty("E")] public float costToUnlock;

        /// <summary>In seconds.</summary>
        [JsonProperty("F")] public int timeToOpen;

        /// <summary>
        /// The rarity to show: the tutorial's chest has a number above all rarities and looks like the first.
        /// </summary>
        [JsonIgnore] public int ChestRarity => chestRarity < 4 ? chestRarity : 0;
    }
}
