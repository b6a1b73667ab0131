using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Rules.Simulation;

/// <summary>What the players of a match brought and did: with it the match can be played again without them.</summary>
public class MatchScript
{
    public readonly List<CardID[]> Decks = [];
    public readonly List<MatchAction> Actions = [];
}
