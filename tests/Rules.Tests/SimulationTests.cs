using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

public class SimulationTests
{
    static readonly CardList Cards = GeneratedCards.Create(seed: 1);

    [Fact]
    public void Copies_stay_equal() => PlayMatches(Cards);

    [Fact]
    public void Copies_stay_equal_with_the_cards_of_the_game() => PlayMatches(CardList.FromContent());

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

    static void PlayMatches(CardList cards) =>
        Parallel.For(0, 150, seed => new SimulatedMatch(cards, seed, Copies.All).Play());
}
