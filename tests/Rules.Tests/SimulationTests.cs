using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

public class SimulationTests
{
    [Fact]
    public void All_copies_of_a_match_stay_equal_with_generated_cards()
    {
        for (var cardSeed = 1; cardSeed <= 10; cardSeed++) CompareCopies(GeneratedCards.Create(cardSeed));
    }

    [Fact]
    public void All_copies_of_a_match_stay_equal_with_the_cards_of_the_game() => CompareCopies(CardList.FromContent());

    [Fact]
    public void The_same_seed_or_a_replay_gives_the_same_match()
    {
        var cards = GeneratedCards.Create(seed: 1);
        for (var seed = 0; seed < 20; seed++)
        {
            var match = new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play();
            Assert.Equal(match.Hash, new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play().Hash);
            Assert.Equal(match.Hash, new SimulatedMatch(cards, match.Script, Copies.RefereeOnly).Play().Hash);
        }
    }

    static void CompareCopies(CardList cards) =>
        Parallel.For(0, 150, seed => new SimulatedMatch(cards, seed, Copies.All).Play());
}
