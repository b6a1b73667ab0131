using Korvu.Records.Backend;
using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>A Korvu's power as designers write it.</summary>
public class PowerRow
{
    public GameEnums.KorvPower id;
    public string name = "";
    public string icon = "";

    /// <summary>Stored with the power, but has no effect.</summary>
    public int group;

    public int cost;
    public GameEnums.CardRarityEnum rarity;
    public List<AbilityRow> abilities = [];

    /// <summary>The names of the traits that give a Korvu this power.</summary>
    public List<string> grantedBy = [];

    public PlayfabDataClasses.KorvuPowerPlayfabData ToPlayfabData() => new()
    {
        korvuPowerID = (int)id,
        powerGroupID = group,
        korvuPowerCost = cost,
        powerRarity = (int)rarity,
        abilities = abilities.ConvertAll(ability => ability.ToAbilityData()),
    };

    public KorvuPowerLocalData ToLocalData() => new()
    {
        id = (int)id,
        iconName = icon,
        locName = name,
        locDescription = $"PowerDescID_{(int)id}",
    };

    public Korvu_PowerTrait ToPowerWithTraits(Func<string, int> getTraitId) => new()
    {
        id = (int)id,
        GroupName = name,
        traits = grantedBy.ConvertAll(traitName => getTraitId(traitName)),
    };
}
