using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

/// <summary>Masters and random opponents: each has a look, a power and a name, and a master's deck is one that a player could build.</summary>
static class OpponentsCheck
{
    const int DojoMasterLevel = 50;

    public static void Run(CheckedContent content)
    {
        var masters = content.Files.Masters;
        content.Unique("Masters", masters, master => master.id, "id");
        content.Exactly("Masters", [.. masters.SkipLast(1)], master => master.discipline, Enum.GetValues<DisciplineEnum>(), "discipline");
        foreach (var (line, master) in masters)
        {
            var isLast = master == masters[^1].Value;
            content.FaultUnless(master.level >= DojoMasterLevel == isLast, "Masters", line,
                $"The last master is the dojo master, and the only one of level {DojoMasterLevel} or more.");
            Creature(content, "Masters", line, master);
            Name(content, line, master, isLast);
            Deck(content, line, master);
            content.FaultUnless(content.Files.CardBacks.Exists(row => row.Value.id == master.cardBack), "Masters", line,
                $"There is no card back {master.cardBack}.");
        }

        content.FaultUnless(content.Files.Opponents.Count > 0, "Opponents", 0, "There is no random opponent.");
        foreach (var (line, opponent) in content.Files.Opponents)
            Creature(content, "Opponents", line, opponent);
    }

    static void Creature(CheckedContent content, string table, int line, OpponentRow opponent)
    {
        content.TraitsExist(table, line, opponent.TraitOf);
        content.FaultUnless(Enum.IsDefined(opponent.discipline), table, line, "It has no discipline.");
        content.FaultUnless(opponent.power != 0 && Enum.IsDefined(opponent.power), table, line, "It has no power.");
    }

    /// <summary>The name on the screen is found by what the row says, so both have to agree.</summary>
    static void Name(CheckedContent content, int line, MasterRow master, bool isDojoMaster)
    {
        var text = "";
        if (isDojoMaster)
            text = $"{content.Files.CardSets.Find(row => row.Value.id == (int)master.discipline).Value?.name}Master2";
        else if (master.name.Length > 6)
            text = $"{master.name[..^6]}Master";
        content.TextExists("Masters", line, $"DisciplineSelect_{text.Replace(" ", "")}");
    }

    static void Deck(CheckedContent content, int line, MasterRow master)
    {
        content.FaultUnless(master.deck.Length == content.DeckSize, "Masters", line, $"The deck has {master.deck.Length} cards in place of {content.DeckSize}.");
        var sets = AttributeTraits.attributes.Select(master.TraitOf).ToHashSet();
        foreach (var (id, copies) in master.deck.CountBy(id => id))
        {
            if (!content.CardById.TryGetValue(id, out var card))
            {
                content.Fault("Masters", line, $"There is no card {id}.");
                continue;
            }
            content.FaultUnless(copies <= card.maxCopies, "Masters", line, $"The deck holds {copies} copies of card {id}, \"{card.name}\".");
            content.FaultUnless(sets.Contains(card.set) || content.SetByName.GetValueOrDefault(card.set)?.id == (int)master.discipline, "Masters", line,
                $"Card {id}, \"{card.name}\", belongs to {card.set}, which is neither a trait of this master nor the discipline.");
        }
    }
}
