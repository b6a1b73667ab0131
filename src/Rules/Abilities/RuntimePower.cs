/*
 * Builds a hero's power for a match from its definition, turning the stored abilities into runtime
 * ones.
 */
using Korvu.Records.Tables;

namespace Korvu.Gameplay;

/// <summary>The power of a player's hero in a match.</summary>
public class RuntimePower(int powerID, FullKorvuPowerItem definition)
{
    public readonly FullKorvuPowerItem powerReference = definition;
    public int korvuPowerID = powerID;

    /// <summary>
    /// Copied from the definition, so changing it here leaves the definition's cost alone.
    /// </summary>
    public int korvuPowerCost = definition.playfabData.korvuPowerCost;

    /// <summary>
    /// A missing ability list counts as empty, and abilities whose effect type has no Effect class
    /// are dropped.
    /// </summary>
    public List<RuntimeAbility> abilities =
        [.. (definition.playfabData.abilities ?? []).Select(abilityData => new RuntimeAbility(abilityData))
            .Where(ability => ability.effect != null)];

    /// <summary>
    /// These ids are AbilityEffect values, not AbilityKeywords values.
    /// </summary>
    public List<int> GetKeywordIds() => abilities.ConvertAll(ability => (int)ability.abilityEffectType);
}
