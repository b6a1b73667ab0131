using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

public class SimulationTests
{
    [Fact]
    public void All_copies_of_a_match_stay_equal_with_generated_cards()
    {
        for (var cardSeed = 1; cardSeed <= 10; cardSeed++) PlayAndCompareCopies(GeneratedCards.Create(cardSeed));
    }

    [Fact]
    public void All_copies_of_a_match_stay_equal_with_the_cards_of_the_game() =>
        PlayAndCompareCopies(CardList.FromContent());

    [Fact]
    public void Two_matches_with_the_same_seed_end_in_the_same_state()
    {
        var cards = GeneratedCards.Create(seed: 1);
        for (var seed = 0; seed < 20; seed++)
        {
            var match = new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play();
            Assert.Equal(match.Hash, new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play().Hash);
        }
    }

    [Fact]
    public void A_replay_ends_in_the_same_state_as_the_original_match()
    {
        var cards = GeneratedCards.Create(seed: 1);
        for (var seed = 0; seed < 20; seed++)
        {
            var match = new SimulatedMatch(cards, seed, Copies.RefereeOnly).Play();
            Assert.Equal(match.Hash, new SimulatedMatch(cards, match.Recording, Copies.RefereeOnly).Play().Hash);
        }
    }

    static void PlayAndCompareCopies(CardList cards) =>
        // Play throws an exception if the copies differ.
        Parallel.For(0, 150, seed => new SimulatedMatch(cards, seed, Copies.All).Play());
}
