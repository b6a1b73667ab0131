using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>An entry of the history as players see it. It can be shown after the match has ended.</summary>
/// <param name="Actor">The card that acted. A power has none, and neither has an event that nobody caused.</param>
/// <param name="Reached">Everybody whom the deed has changed.</param>
/// <param name="Brought">New fighters and weapons on the table, and new cards in a hand.</param>
sealed record Deed(
    string Icon, Color Color, Participant? Actor, RuntimePower? Power,
    List<Participant> Reached, List<Participant> Brought)
{
    /// <summary>The icons before everybody who was reached, and before everybody who was brought.</summary>
    public const string Reaching = "plain-arrow", Bringing = "health-normal";

    /// <summary>The icon of an event that nobody caused.</summary>
    public const string Course = "sands-of-time";

    public const string Blow = "crossed-swords";

    /// <summary>The icon of a card that acted from a hand, before anybody had played it.</summary>
    public const string Hand = "card-draw";

    /// <summary>The scale at which the actor is shown a second time.</summary>
    const float Again = 0.6f;

    /// <summary>Both weigh more than the damage of any blow.</summary>
    const int Telling = 100, Decisive = 1000;

    public bool IsBlow => Icon == Blow;

    public bool IsInHand => Icon == Hand;

    /// <summary>The hero who struck with a weapon, if that has changed him. He is shown beside the weapon.</summary>
    public Participant? Holder { get; private init; }

    /// <summary>The number of the opponent's turn. The player's next turn has the same number.</summary>
    public int Round { get; private init; }

    /// <summary>
    /// How important the deed is: a played card or a knock-out counts most, then damage to somebody who fell later, and
    /// then any other damage.
    /// </summary>
    public int Weight { get; private init; }

    public bool IsDecisive => Weight >= Decisive;

    /// <summary>The faces and signs that show the deed, from left to right.</summary>
    public IEnumerable<DeedPart> Parts
    {
        get
        {
            if (IsInHand)
                yield return DeedPart.Sign(Icon, Color, 44);
            if (Power is not null)
                yield return DeedPart.Of(Power);
            if (Actor is not null)
                yield return DeedPart.Of(Actor);
            if (Holder is not null)
                yield return DeedPart.Of(Holder);
            var hasActor = (Power, Actor) is not (null, null);
            if (!hasActor || IsBlow && Reached.Count > 0)
                yield return DeedPart.Sign(Icon, Color, 40);
            else if (Reached.Count > 0)
                // The icon is an arrow that points down.
                yield return DeedPart.Sign(Reaching, Color.Ink, 28, angle: 90);
            foreach (var reached in Reached)
                yield return DeedPart.Of(reached);
            if (Brought.Count == 0)
                yield break;
            // Otherwise the last one who was reached would seem to have brought the newcomers.
            if (Reached.Count > 0 && hasActor)
            {
                yield return DeedPart.Gap(16);
                yield return Power is not null ? DeedPart.Of(Power, Again)
                    : DeedPart.Of(Actor! with { Told = new(Actor.Told.who) }, Again);
            }
            yield return DeedPart.Sign(Bringing, Tone.Green.Dark, 30);
            foreach (var brought in Brought)
                yield return DeedPart.Of(brought);
        }
    }

    /// <summary>The deeds of several turns, the oldest first.</summary>
    public static List<Deed> Of(GameState match, IEnumerable<Turn> turns)
    {
        var (deeds, round) = (new List<Deed>(), 0);
        foreach (var turn in turns)
        {
            round += turn.isPlayerTurn ? 0 : 1;
            deeds.AddRange(turn.Deeds.Select(action => Of(match, turn, action) with { Round = round }));
        }
        return deeds;
    }

    /// <summary>Shows the hero as beaten, and leaves out everybody who matters no more.</summary>
    public Deed Fell(Target hero)
    {
        return Reached.Find(IsHero) is { } struck ? this with { Reached = [Fell(struck)], Brought = [] }
            : Holder is { } holder && IsHero(holder) ? this with { Holder = Fell(holder), Brought = [] }
            : Actor is { } actor && IsHero(actor) ? this with { Actor = Fell(actor), Brought = [] } : this;

        bool IsHero(Participant who) => who.Told.who == hero;

        static Participant Fell(Participant who) => who with { Told = who.Told with { fate = Fate.Falls } };
    }

    public static Deed Of(GameState match, Turn turn, TurnAction action)
    {
        var (actor, others) = Read(match, turn, action);
        var power = action.korvPowerUsed ? match.GetPlayer(turn.photonViewID)?.korvPower : null;
        var (icon, color) = action.actionType switch
        {
            _ when power is not null => (HudSide.PowerMedal(power.powerReference).Icon, Palette.Wine),
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Answer when actor is null => (Course, Tone.Plum.Middle),
            ActionType.Answer when action.IsInHand => (Hand, Tone.Blue.Middle),
            ActionType.Answer => ("back-forth", Tone.Orange.Dark),
            _ => (Blow, Tone.Red.Middle),
        };
        var own = others.Find(outcome => outcome.who == new Target(turn.photonViewID, NoCard));
        var isArmed = icon == Blow && !own.IsNothing && IsWeapon(actor);
        if (isArmed)
            others.Remove(own);
        return new(icon, color, actor is { } striker ? Participant.Of(match, striker) : null, power,
            ShowAll(static outcome => outcome.fate != Fate.Comes),
            ShowAll(static outcome => outcome.fate == Fate.Comes))
        {
            Holder = isArmed ? Participant.Of(match, own) : null,
            Weight = WeightOf(turn, action),
        };

        List<Participant> ShowAll(Predicate<Outcome> isMeant) => others.FindAll(isMeant)
            .SelectMany(static outcome => outcome.Parts).Select(outcome => Participant.Of(match, outcome)).ToList();
    }

    static int WeightOf(Turn turn, TurnAction action)
    {
        var weight = action.outcomes.Sum(static outcome => Math.Max(0, -outcome.life));
        if (action.actionType == ActionType.PlayHandCard)
            weight += Decisive;
        if (action.Fallen.Any())
            weight += Decisive;
        var fallen = turn.turnActions.SelectMany(static other => other.Fallen).ToHashSet();
        if (action.outcomes.Exists(outcome =>
            outcome is { life: < 0, fate: Fate.Stays } && fallen.Contains(outcome.who)))
            weight += Telling;
        return weight;
    }

    static bool IsWeapon(Outcome? who) => who is { } striker && striker.who.cardID != NoCard
        && CardService.instance.GetShownCard(striker.who.cardID).Card.cardType?.cardTypeEnum == CardTypesEnum.Weapon;

    static (Outcome? Actor, List<Outcome> Others) Read(GameState match, Turn turn, TurnAction action)
    {
        var (actor, reached) = action.Tell(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        // A hero who strikes with bare paws can appear twice: as the paws, and as himself.
        var others = (actor is { } first ? reached.Prepend(first) : reached).Select(ShowPawsAsHero)
            .GroupBy(static outcome => outcome.who)
            .Select(static same => same.Aggregate(static (one, other) => one + other)).ToList();
        if (actor is not null)
        {
            // Everybody knows that a played fighter comes to the table.
            actor = others[0].fate == Fate.Comes ? others[0] with { fate = Fate.Stays } : others[0];
            others.RemoveAt(0);
        }
        if (action.IsOpen)
            return (actor, others);
        var changed = others.FindAll(static outcome => outcome is { IsNothing: false } or { IsSpared: true });
        // When the deed has changed nobody at all, its targets are shown as unchanged.
        return (actor, changed.Count > 0 || actor is { IsNothing: false } ? changed
            : others.ConvertAll(static outcome => outcome with { IsUnchanged = true }));
    }

    /// <summary>Bare paws are a weapon only for the rules. Players see the hero himself.</summary>
    static Outcome ShowPawsAsHero(Outcome outcome) => outcome.who.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? outcome with { who = new(outcome.who.photonViewID, NoCard), life = 0, fate = Fate.Stays }
        : outcome;
}
