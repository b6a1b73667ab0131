using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

public class SimulationTests
{
    static readonly CardList Cards = GeneratedCards.Create(seed: 1);

    /// <summary>
    /// Without what a hidden card does at the end of a turn, or remembers from being drawn: the opponent's device cannot know,
    /// and the next snapshot tells it.
    /// </summary>
    static readonly CardList CardsForHiddenHands = GeneratedCards.Create(seed: 1, ability =>
        ability.triggerType != TriggerTypes.InHandEndOfTurn
        && !(ability.triggerType is TriggerTypes.OnDraw or TriggerTypes.OnCardDrawn && ability.Names(AbilityKeywords.Delay)));

    [Fact]
    public void Copies_stay_equal() => PlayMatches(Cards, Copies.OpenHands);

    [Fact]
    public void Copies_stay_equal_when_the_opponents_hand_is_hidden() => PlayMatches(CardsForHiddenHands, Copies.HiddenHands);

    [Fact]
    public void Copies_stay_equal_with_the_cards_of_the_game() => PlayMatches(CardList.FromContent(), Copies.OpenHands);

    [Fact]
    public void The_same_seed_gives_the_same_match()
    {
        for (var seed = 0; seed < 20; seed++)
        {
            var match = new SimulatedMatch(Cards, seed, Copies.RefereeOnly).Play();
            Assert.Equal(match.Hash, new SimulatedMatch(Cards, seed, Copies.RefereeOnly).Play().Hash);
            Assert.Equal(match.Hash, new SimulatedMatch(Cards, seed, Copies.RefereeOnly, match.Script).Play().Hash);
        }
    }

    static void PlayMatches(CardList cards, Copies copies) =>
        Parallel.For(0, 150, seed => new SimulatedMatch(cards, seed, copies).Play());
}
