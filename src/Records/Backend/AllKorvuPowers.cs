/*
 * Wraps the list of Korvu powers in an object with one JSON key.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class AllKorvuPowers
    {
        [JsonProperty("A")] public List<KorvuPowerPlayfabData> allKorvuPowers = [];
    }
}
