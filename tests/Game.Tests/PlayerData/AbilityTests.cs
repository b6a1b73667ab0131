/*
 * Checks how placeholders in card texts are filled from a card's abilities, and how AbilityService
 * filters and prices powers. The fixture is created first, then the constructor signs in a
 * simulated player whose catalogue holds a single card, and the placeholder cases look that card
 * up by its id. The two power tests build their own service and don't use the card. xUnit creates
 * a new instance for each case, so this setup is repeated each time.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Tests.Cards;

namespace Korvu.Game.Tests.PlayerData;

public sealed class AbilityTests : IDisposable
{
    const int CardId = 7;

    readonly CardFixture fixture = new();

    public AbilityTests()
    {
        var ability = new AbilityPlayfabData { triggerID = (int)TriggerTypes.OnPlay, abilityData = new() };
        // The damage is stored as -3, yet the texts below expect 3, so the sign must be dropped
        // when the text is filled.
        ability.abilityData.data.Add(new() { id = (int)AbilityKeywords.Damage, value = -3 });
        ability.abilityData.data.Add(new() { id = (int)AbilityKeywords.CardID, value = 2 });
        SimulatedPlayer.SignIn(catalogue: [new() { currentId = CardId, abilityData = [ability] }], ownedCards: []);
    }

    public void Dispose() => fixture.Dispose();

    [Theory]
    [InlineData("Deal [S_1_Damage] damage.", "Deal 3 damage.")]
    [InlineData("[P_1_Damage][S_1:Damage]", "33")]
    // Card 2 is named "Puppy" in content/texts.
    [InlineData("Summon [K_1_CardID]!", "Summon Puppy!")]
    // Kx gives the value itself, here 2. K gives a name, but a damage has no name.
    [InlineData("[Kx_1_CardID] [K_1_Damage]", "2 ")]
    [InlineData("[T_1]:", "<b>Play</b>:")]
    [InlineData("a[S_2_Damage]b[S_1]c[S_1_Heal]d[T_9]e[T]", "abcde")]
    [InlineData("[X_1_Damage] or x [y z", "UNKNOWN or x UNKNOWN")]
    [InlineData("plain", "plain")]
    public void Placeholders_in_card_texts_are_replaced_by_details_of_abilities(string text, string expected) =>
        Assert.Equal(expected, KorvuStringGenerator.ReplacePlaceholders(text, CardId, card: null, power: null));

    [Fact]
    public void Powers_are_listed_once_each_in_the_order_of_the_given_traits()
    {
        var service = new AbilityService
        {
            allKorvuAbilities = new()
            {
                playfabData = [new() { korvuPowerID = 3 }, new() { korvuPowerID = 5 }],
                allLocalAbilities = [new() { id = 3 }, new() { id = 5 }],
            },
            allKorvuPowerTraits = new()
            {
                allTraits = [new() { id = 3, traits = [12, 41] }, new() { id = 5, traits = [40, 41] },
                    new() { id = 9, traits = [50] }],
            },
        };
        service.InitEssentials();

        // Trait 40 yields power 5 and 12 yields power 3. Trait 41 belongs to both, but they are
        // already listed. Trait 50 leads only to id 9, which has no power data, and 60 leads
        // nowhere.
        Assert.Equal([5, 3], service.GetKorvuPowersFiltered([40, 12, 41, 40, 50, 60])
            .Select(power => power.playfabData.korvuPowerID));
    }

    [Fact]
    public void An_unknown_power_costs_nothing()
    {
        var service = new AbilityService();
        service.InitEssentials();

        const int unknownId = 9999;
        var power = service.CreateRuntimePower(unknownId);

        Assert.Equal((unknownId, 0), (power.korvuPowerID, power.korvuPowerCost));
    }
}
