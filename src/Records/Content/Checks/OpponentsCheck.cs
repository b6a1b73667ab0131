using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>
/// Checks that each opponent has an appearance and a power, and each master a name and a deck that a player could
/// build.
/// </summary>
static class OpponentsCheck
{
    public static void Run(CheckedContent content)
    {
        var masters = content.Files.Masters;
        content.Unique(masters, master => master.id, "id");
        content.Exactly("tables/Masters.json", [.. masters.SkipLast(1)], master => master.discipline,
            Enum.GetValues<DisciplineEnum>(), "discipline");
        foreach (var (at, master) in masters)
        {
            var isLast = master == masters[^1].Value;
            content.Check(at, master.level >= LocalAIMasterData.DojoMasterLevel == isLast,
                "The last master is the dojo master, and the only one of level "
                + $"{LocalAIMasterData.DojoMasterLevel} or more.");
            Creature(content, at, master);
            Name(content, at, master, isLast);
            Deck(content, at, master);
            content.Check(at, content.Files.CardBacks.Exists(row => row.Value.id == master.cardBack),
                $"There is no card back {master.cardBack}.");
        }

        content.Check(new("tables/Opponents.json"), content.Files.Opponents.Count > 0, "There is no random opponent.");
        foreach (var (at, opponent) in content.Files.Opponents)
            Creature(content, at, opponent);
    }

    static void Creature(CheckedContent content, FileLine at, OpponentRow opponent)
    {
        content.TraitsExist(at, LookOf(opponent));
        content.Check(at, Enum.IsDefined(opponent.discipline), "It has no discipline.");
        content.Check(at, opponent.power != 0 && Enum.IsDefined(opponent.power), "It has no power.");
    }

    /// <summary>The id of the text with the name is derived from the row, so that text must exist.</summary>
    static void Name(CheckedContent content, FileLine at, MasterRow master, bool isDojoMaster)
    {
        var text = "";
        if (isDojoMaster)
            text = $"{content.Files.CardSets.Find(row => row.Value.id == (int)master.discipline).Value?.name}Master2";
        else if (master.name.Length > 6)
            text = $"{master.name[..^6]}Master";
        content.TextExists(at, $"DisciplineSelect_{text.Replace(" ", "")}");
    }

    static void Deck(CheckedContent content, FileLine at, MasterRow master)
    {
        content.Check(at, master.deck.Length == content.DeckSize,
            $"The deck has {master.deck.Length} cards in place of {content.DeckSize}.");
        var sets = LookOf(master).GetTraitNames().ToHashSet();
        foreach (var (id, copies) in master.deck.CountBy(id => id))
        {
            if (!content.CardById.TryGetValue(id, out var card))
            {
                content.Fault(at, $"There is no card {id}.");
                continue;
            }
            content.Check(at, copies <= card.maxCopies,
                $"The deck holds {copies} copies of card {id}, \"{card.name}\".");
            content.Check(at, sets.Contains(card.set)
                || content.SetByName.GetValueOrDefault(card.set)?.id == (int)master.discipline,
                $"Card {id}, \"{card.name}\", belongs to {card.set}, "
                + "which is neither a trait of this master nor the discipline.");
        }
    }

    static Korvu_LocalData LookOf(OpponentRow opponent) => new(opponent.ToOpponent(_ => ""));
}
