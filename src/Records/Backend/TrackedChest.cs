using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class TrackedChest
    {
        /// <summary>The rarity of the tutorial's chest. No other chest has it.</summary>
        public const int TutorialRarity = 255;

        [JsonProperty("A")] public int korvID;

        /// <summary>Unique among the chests of one creature.</summary>
        [JsonProperty("B")] public int chestID;

        /// <summary>When the chest can be opened. Not set before the player has started to unlock it.</summary>
        [JsonProperty("C")] public DateTime unlockTimer;
        [JsonProperty("D")] public int chestRarity;

        /// <summary>The price in Zozove for opening the chest immediately, before any of its time has passed.</summary>
        [JsonProperty("E")] public float costToUnlock;

        /// <summary>In seconds.</summary>
        [JsonProperty("F")] public int timeToOpen;

        /// <summary>The rarity to show. The tutorial's chest looks like one of the lowest rarity.</summary>
        [JsonIgnore] public int ChestRarity => chestRarity < 4 ? chestRarity : 0;
    }
}
