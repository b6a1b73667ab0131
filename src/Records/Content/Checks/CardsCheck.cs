/*
 * Checks the cards and card sets in the tables, and passes what it finds to the content under
 * check. Run first compares whole tables, then visits each set and each card, and then makes sure
 * that the special cards, the rarities and the texts which the game relies on exist. FindProblems
 * yields the faults of a single card and leaves its abilities to AbilityCheck, while Run adds the
 * line in the table. At the end, effects, triggers and targets with too few uses are reported.
 */
using System.Buffers;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content.Checks;

static class CardsCheck
{
    const string CardsFile = "tables/Cards.json";

    // An unarmed Korvu gets this weapon when its attack is raised.
    const int DefaultWeaponId = 548;

    // WhileActiveChangeStats and CardView recognise a special card by this name.
    const string SpecialCardName = "Dozivado Zovozidor";

    /// <summary>
    /// Lower-case digits are missing, so "#e0913c" is refused and "#E0913C" passes.
    /// </summary>
    static readonly SearchValues<char> HexDigits = SearchValues.Create("0123456789ABCDEF");

    public static void Run(ContentUnderCheck content)
    {
        var cards = content.Files.Cards;
        // The numbers at the end of the CardNameID_ texts serve as the expected card ids.
        var namedCardIds = content.FindNumberedTexts("CardNameID_").Select(text => text.Number);
        content.CheckRowsMatchKeys(CardsFile, cards, card => card.id, namedCardIds, "card name");
        // Cards without an icon are left out, or they would count as duplicates of each other. The
        // loop over the cards still passes their empty names to the icon check.
        content.CheckUniqueKeys([.. cards.Where(row => row.Value.icon.Length > 0)], card => card.icon, "icon");
        foreach (var (line, set) in content.Files.CardSets)
        {
            content.CheckIconExists(line, set.motif);
            // The length is tested first, so that an empty colour is reported instead of failing
            // at color[0].
            foreach (var color in (ReadOnlySpan<string>)[set.frame, set.glow, set.figure])
                content.Require(line, color.Length == 7 && color[0] == '#' && color.AsSpan(1)
                    .ContainsAnyExcept(HexDigits) is false,
                    $"\"{color}\" is no colour such as #E0913C.");
        }
        foreach (var (line, card) in cards)
        {
            content.CheckIconExists(line, card.icon);
            foreach (var problem in FindProblems(content, card))
                content.ReportFault(line, problem);
        }

        // A missing card gives null, which doesn't match the pattern, so it is reported like a
        // card of the wrong type or attack. The fault names just the file, because there may be no
        // row to point to.
        content.Require(new(CardsFile),
            content.CardsById.GetValueOrDefault(DefaultWeaponId) is { type: CardTypesEnum.Weapon, attack: 0 },
            $"Card {DefaultWeaponId}, which an unarmed hero gets when its attack is raised, "
            + "is no weapon with attack 0.");
        // One card with this name and a suitable ability is enough. The ability's target must be
        // of kind Cards; a target that can also reach heroes doesn't count.
        content.Require(new(CardsFile),
            cards.Any(row => row.Value.name == SpecialCardName && row.Value.abilities.Exists(ability =>
                ability is { trigger: TriggerTypes.WhileActive, effect: AbilityEffect.ChangeStats }
                && AbilityCheck.GetTargetKind(ability.target) == AbilityCheck.TargetKind.Cards)),
            $"No \"{SpecialCardName}\" changes the stats of cards while it is active, "
            + "but the rules and the board treat a card with this name specially.");
        // With an empty table, TrueForAll is true and each rarity is reported.
        foreach (var rarity in SmallTablesCheck.Rarities.Where(rarity =>
            cards.TrueForAll(row => row.Value.rarity != rarity)))
            content.ReportFault(new(CardsFile), $"No card is {rarity}.");
        // Many cards share keywords, triggers and effects. DistinctBy keeps the first card that
        // needs a text, so a missing text is reported once, at that card's line.
        foreach (var (line, id) in cards
            .SelectMany(row => GetKeywordAndAbilityTextIds(row.Value).Select(id => (row.FileLine, id)))
            .DistinctBy(text => text.id))
            content.CheckTextExists(line, id);
        ReportLittleUsedAbilityKinds(content);
    }

    /// <summary>
    /// Keywords and effects are identified by their numbers but triggers by their names, as in
    /// TriggerNameID_OnPlay. Renaming a trigger in the enum therefore requires new text ids.
    /// </summary>
    static IEnumerable<string> GetKeywordAndAbilityTextIds(CardRow card) =>
    [
        .. card.keywords.SelectMany(keyword =>
            new[] { $"PassiveNameID_{(int)keyword}", $"PassiveDescID_{(int)keyword}" }),
        .. card.abilities.SelectMany(ability => new[]
        {
            $"TriggerNameID_{ability.trigger}", $"TriggerDescID_{ability.trigger}",
            $"EffectNameID_{(int)ability.effect}", $"EffectDescID_{(int)ability.effect}",
        }),
    ];

    /// <summary>
    /// The checks don't stop each other, so one card can yield several problems.
    /// </summary>
    static IEnumerable<string> FindProblems(ContentUnderCheck content, CardRow card)
    {
        if (!content.CardSetByName.ContainsKey(card.set))
            yield return $"There is no card set \"{card.set}\".";
        if (card.cost is < 0 or > 10)
            yield return "The cost runs from 0 to 10.";
        if (card.priority is < 0 or > 30)
            yield return "The priority runs from 1 to 30, or is 0 for none.";
        // CardRow sets maxCopies to 2 by default, so a legendary card is reported unless its row
        // says 1.
        if (card.maxCopies < 1 || card.maxCopies > (card.rarity == CardRarityEnum.Legendary ? 1 : 2))
            yield return "A deck holds 1 copy of a legendary card and 1 or 2 of any other; "
                + "burning all spare cards keeps as many.";
        // None is a defined value, so IsDefined alone would let it through.
        if (!Enum.IsDefined(card.rarity) || card.rarity == CardRarityEnum.None)
            yield return "It has no rarity.";

        // A fighter with attack 0 and life 1 is valid, and a weapon needs life because that is its
        // durability. Any other card type fails.
        var hasValidStats = card.type switch
        {
            CardTypesEnum.Fighter or CardTypesEnum.Weapon => card is { attack: >= 0, life: > 0 },
            CardTypesEnum.Spell => card is { attack: 0, life: 0, keywords.Count: 0, abilities.Count: > 0 },
            _ => false,
        };
        if (!hasValidStats)
            yield return "A card is a fighter or a weapon with life, "
                + "or a spell with abilities and without stats or keywords.";
        // Keywords with a value below Eager (Stun and Sleep) exist only during a match.
        if (card.keywords.Exists(keyword => keyword < CardPassivesEnum.Eager || !Enum.IsDefined(keyword)))
            yield return "It has a keyword that cards don't print.";
        // Two equal keywords leave one distinct value, and 1 < 2 reports them.
        if (card.keywords.Distinct().Count() < card.keywords.Count)
            yield return "It has a keyword twice.";

        // The whole list goes along as siblings, because a Combo ability may use the target of an
        // OnPlay ability on the same card.
        foreach (var ability in card.abilities)
        {
            foreach (var problem in AbilityCheck.FindProblems(
                ability, card.abilities, content.CardsById, isPowerAbility: false))
                yield return problem;
            // AbilityCheck doesn't know the card's type, so it accepts triggers such as Deathblow
            // that are refused here for spells.
            if (card.type == CardTypesEnum.Spell && ability.trigger is not (TriggerTypes.OnPlay or TriggerTypes.Combo
                or TriggerTypes.InHandEndOfTurn or TriggerTypes.OnCardDrawn or TriggerTypes.OnDraw))
                yield return $"A spell is gone when {ability.trigger} could fire.";
        }
        // Exists comes first and guarantees that abilities[0] is there. A weapon may not ask at
        // all; on other cards a later ability may need a chosen target only if the first one does
        // too.
        if (card.abilities.Exists(AsksForTarget)
            && (card.type == CardTypesEnum.Weapon || !AsksForTarget(card.abilities[0])))
            yield return "Players are asked for a target only by the first ability of a fighter or a spell.";

        static bool AsksForTarget(AbilityRow ability) =>
            ability.trigger == TriggerTypes.OnPlay && ability.target.NeedsChosenTarget();

        // A card that has keywords but no abilities passes with or without this text.
        var hasDescription = content.TextsById.ContainsKey($"CardDescID_{card.id}");
        if (card.abilities.Count > 0 && !hasDescription)
            yield return $"It has abilities, but there is no text CardDescID_{card.id} to tell them. "
                + "`dotnet run --project tools/Authoring -- texts` writes it.";
        if (card.abilities.Count == 0 && card.keywords.Count == 0 && hasDescription)
            yield return $"It does nothing, so there is nothing for CardDescID_{card.id} to tell.";
    }

    /// <summary>Players can learn an effect, trigger or target only if several cards use it.</summary>
    static void ReportLittleUsedAbilityKinds(ContentUnderCheck content)
    {
        var abilities = content.Files.Cards.SelectMany(row => row.Value.abilities).ToList();
        // Only supported effects and triggers are expected to be in use, whereas all values of
        // EffectTarget are.
        ReportLittleUsedKinds(AbilityCheck.SupportedEffects, ability => ability.effect, "effect");
        ReportLittleUsedKinds(Enum.GetValues<TriggerTypes>().Where(AbilityCheck.IsSupported),
            ability => ability.trigger, "trigger");
        ReportLittleUsedKinds(Enum.GetValues<EffectTarget>(), ability => ability.target, "target");

        void ReportLittleUsedKinds<T>(IEnumerable<T> kinds, Func<AbilityRow, T> getKind, string kindName)
            where T : notnull
        {
            // A kind that no ability uses is missing from the dictionary. GetValueOrDefault then
            // gives 0, so unused kinds are listed along with those used once.
            var useCounts = abilities.CountBy(getKind).ToDictionary();
            var littleUsedKinds = kinds.Where(kind => useCounts.GetValueOrDefault(kind) < 2).ToList();
            if (littleUsedKinds.Count > 0)
                content.ReportFault(new(CardsFile),
                    $"Fewer than two cards use the {kindName} {string.Join(", ", littleUsedKinds)}.");
        }
    }
}
