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
        content.CheckUniqueKeys(masters, master => master.id, "id");
        content.CheckKeys("tables/Masters.json", [.. masters.SkipLast(1)], master => master.discipline,
            Enum.GetValues<DisciplineEnum>(), "discipline");
        foreach (var (line, master) in masters)
        {
            var isDojoMaster = master == masters[^1].Value;
            content.Check(line, master.level >= LocalAIMasterData.DojoMasterLevel == isDojoMaster,
                "The last master is the dojo master, and the only one of level "
                + $"{LocalAIMasterData.DojoMasterLevel} or more.");
            CheckCreature(content, line, master);
            CheckName(content, line, master, isDojoMaster);
            CheckDeck(content, line, master);
            content.Check(line, content.Files.CardBacks.Exists(row => row.Value.id == master.cardBack),
                $"There is no card back {master.cardBack}.");
        }

        content.Check(new("tables/Opponents.json"), content.Files.Opponents.Count > 0, "There is no random opponent.");
        foreach (var (line, opponent) in content.Files.Opponents)
            CheckCreature(content, line, opponent);
    }

    static void CheckCreature(CheckedContent content, FileLine line, OpponentRow opponent)
    {
        content.CheckTraitsExist(line, GetLook(opponent));
        content.Check(line, Enum.IsDefined(opponent.discipline), "It has no discipline.");
        content.Check(line, opponent.power != 0 && Enum.IsDefined(opponent.power), "It has no power.");
    }

    /// <summary>Checks that there is a text with the master's name.</summary>
    static void CheckName(CheckedContent content, FileLine line, MasterRow master, bool isDojoMaster)
    {
        var textIdSuffix = "";
        if (isDojoMaster)
            textIdSuffix =
                $"{content.Files.CardSets.Find(row => row.Value.id == (int)master.discipline).Value?.name}Master2";
        else if (master.name.Length > "Master".Length)
            textIdSuffix = master.name[..^"Master".Length] + "Master";
        content.CheckTextExists(line, $"DisciplineSelect_{textIdSuffix.Replace(" ", "")}");
    }

    static void CheckDeck(CheckedContent content, FileLine line, MasterRow master)
    {
        content.Check(line, master.deck.Length == content.DeckSize,
            $"The deck has {master.deck.Length} cards in place of {content.DeckSize}.");
        var sets = GetLook(master).GetTraitNames().ToHashSet();
        foreach (var (id, copies) in master.deck.CountBy(id => id))
        {
            if (!content.CardById.TryGetValue(id, out var card))
            {
                content.ReportFault(line, $"There is no card {id}.");
                continue;
            }
            content.Check(line, copies <= card.maxCopies,
                $"The deck holds {copies} copies of card {id}, \"{card.name}\".");
            content.Check(line, sets.Contains(card.set)
                || content.SetByName.GetValueOrDefault(card.set)?.id == (int)master.discipline,
                $"Card {id}, \"{card.name}\", belongs to {card.set}, "
                + "which is neither a trait of this master nor the discipline.");
        }
    }

    static Korvu_LocalData GetLook(OpponentRow opponent) => new(opponent.ToOpponent(_ => ""));
}
