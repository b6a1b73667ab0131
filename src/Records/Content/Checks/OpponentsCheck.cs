/*
 * Checks the masters and the random opponents. Both go through CheckKorvu for look, discipline and
 * power; masters also need a text for their name, a card back and a legal deck. The order of the
 * masters table matters, since its last row is treated as the dojo master and held to different
 * rules.
 */
using Korvu.Records.Tables;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

static class OpponentsCheck
{
    public static void Run(ContentUnderCheck content)
    {
        var masters = content.Files.Masters;
        content.CheckUniqueKeys(masters, master => master.id, "id");
        // Each discipline has one master. The last master in the table is an additional one, the dojo master.
        List<RowWithLineNumber<MasterRow>> disciplineMasters = [.. masters.SkipLast(1)];
        // With the last master left out, its discipline doesn't count as a duplicate of another
        // master's.
        content.CheckRowsMatchKeys("tables/Masters.json", disciplineMasters, master => master.discipline,
            Enum.GetValues<DisciplineEnum>(), "discipline");
        foreach (var (line, master) in masters)
        {
            var isDojoMaster = master == masters[^1].Value;
            // The comparison of levels binds tighter than ==, so this asks whether "has the dojo
            // level" and "is last" agree. It fails for a last master below that level and for any
            // other master that reaches it.
            content.Require(line, master.level >= LocalAIMasterData.DojoMasterLevel == isDojoMaster,
                "The last master is the dojo master, and the only one of level "
                + $"{LocalAIMasterData.DojoMasterLevel} or more.");
            CheckKorvu(content, line, master);
            CheckNameTextExists(content, line, master, isDojoMaster);
            CheckDeck(content, line, master);
            content.Require(line, content.Files.CardBacks.Exists(row => row.Value.id == master.cardBack),
                $"There is no card back {master.cardBack}.");
        }

        content.Require(new("tables/Opponents.json"), content.Files.Opponents.Count > 0,
            "There is no random opponent.");
        foreach (var (line, opponent) in content.Files.Opponents)
            CheckKorvu(content, line, opponent);
    }

    static void CheckKorvu(ContentUnderCheck content, FileLine line, OpponentRow opponent)
    {
        content.CheckTraitsExist(line, GetLook(opponent));
        content.Require(line, Enum.IsDefined(opponent.discipline), "It has no discipline.");
        // Power 0 is ruled out by itself, because it means "no power".
        content.Require(line, opponent.power != 0 && Enum.IsDefined(opponent.power), "It has no power.");
    }

    static void CheckNameTextExists(ContentUnderCheck content, FileLine line, MasterRow master, bool isDojoMaster)
    {
        // The id comes from the name without its spaces: "Storm Master" leads to
        // DisciplineSelect_StormMaster. The dojo master's own name isn't used; its id is made of
        // the name of its discipline's card set and "Master2".
        var textIdSuffix = "";
        if (isDojoMaster)
            textIdSuffix =
                $"{content.Files.CardSets.Find(row => row.Value.id == (int)master.discipline).Value?.name}Master2";
        else if (master.name.Length > "Master".Length)
            textIdSuffix = master.name[..^"Master".Length] + "Master";
        content.CheckTextExists(line, $"DisciplineSelect_{textIdSuffix.Replace(" ", "")}");
    }

    static void CheckDeck(ContentUnderCheck content, FileLine line, MasterRow master)
    {
        content.Require(line, master.deck.Length == content.DeckSize,
            $"The deck has {master.deck.Length} cards in place of {content.DeckSize}.");
        var traitNames = GetLook(master).GetTraitNames().ToHashSet();
        // Counts the copies of each card, so a deck of 5, 5, 7 gives two of card 5 and one of card
        // 7, and a faulty card is reported once, not per copy.
        foreach (var (cardId, copyCount) in master.deck.CountBy(cardId => cardId))
        {
            if (!content.CardsById.TryGetValue(cardId, out var card))
            {
                content.ReportFault(line, $"There is no card {cardId}.");
                // Without a row there is neither a copy limit nor a set to test.
                continue;
            }
            content.Require(line, copyCount <= card.maxCopies,
                $"The deck holds {copyCount} copies of card {cardId}, \"{card.name}\".");
            // A discipline and its card set share the same number, so their ids can be compared. A
            // set that isn't found gives null, which equals no discipline.
            content.Require(line, traitNames.Contains(card.set)
                || content.CardSetByName.GetValueOrDefault(card.set)?.id == (int)master.discipline,
                $"Card {cardId}, \"{card.name}\", belongs to {card.set}, "
                + "which is neither a trait of this master nor the discipline.");
        }
    }

    /// <summary>
    /// Only the traits of the look are used in these checks, so no real discipline name is
    /// supplied.
    /// </summary>
    static Korvu_LocalData GetLook(OpponentRow opponent) => new(opponent.ToKorvuAIData(getDisciplineName: _ => ""));
}
