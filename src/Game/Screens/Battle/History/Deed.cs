using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>An entry of the match's history as it is shown. It needs the match no more, which may be over by then.</summary>
/// <param name="Actor">None for what comes of the course of the match, and for a power.</param>
/// <param name="Brought">Fighters and weapons that have come by it, and cards that were made for a hand.</param>
sealed record Deed(string Icon, Color Color, Participant? Actor, RuntimePower? Power, List<Participant> Reached, List<Participant> Brought)
{
    /// <summary>Stands before whom somebody has reached, or brought along.</summary>
    public const string Reaching = "plain-arrow", Bringing = "health-normal";

    /// <summary>Stands before what nobody has done.</summary>
    public const string Course = "sands-of-time";

    public const string Blow = "crossed-swords";

    /// <summary>Stands before a card that did something from a hand, which nobody has played.</summary>
    public const string Hand = "card-draw";

    /// <summary>The size of an actor who stands there once more.</summary>
    const float Again = 0.6f;

    /// <summary>More than any blow costs.</summary>
    const int Telling = 100, Decisive = 1000;

    public bool IsBlow => Icon == Blow;

    public bool IsInHand => Icon == Hand;

    /// <summary>The hero who has struck with a weapon, where he has come out of it changed. He stands beside it, and not with those whom it has struck.</summary>
    public Participant? Holder { get; private init; }

    /// <summary>Counts the opponent's turns. What the player's own begins with belongs to the one before.</summary>
    public int Round { get; private init; }

    /// <summary>How much its reader would miss: a card that was played, somebody who was knocked out, what had weakened him, and then what it has cost.</summary>
    public int Weight { get; private init; }

    public bool IsDecisive => Weight >= Decisive;

    /// <summary>Everything that tells of it in one line, from left to right.</summary>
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
            if (!hasActor || IsBlow)
                yield return DeedPart.Sign(Icon, Color, 40);
            else if (Reached.Count > 0)
                // The arrow is drawn pointing down.
                yield return DeedPart.Sign(Reaching, Color.Ink, 28, angle: 90);
            foreach (var reached in Reached)
                yield return DeedPart.Of(reached);
            if (Brought.Count == 0)
                yield break;
            // Nobody is to think that those who were reached have brought somebody. The actor stands there again, small.
            if (Reached.Count > 0 && hasActor)
            {
                yield return DeedPart.Gap(16);
                yield return Power is not null ? DeedPart.Of(Power, Again)
                    : DeedPart.Of(Actor! with { Told = new(Actor.Told.who) }, Again);
            }
            yield return DeedPart.Sign(Bringing, Tone.Green.Deep, 30);
            foreach (var brought in Brought)
                yield return DeedPart.Of(brought);
        }
    }

    /// <summary>What has happened in some turns, the oldest first.</summary>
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

    /// <summary>The same of a hero who has not survived it. Whom it reached besides him does not matter any more.</summary>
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
        var (icon, color) = power is not null ? (HudSide.PowerMedal(power.powerReference).Icon, Dyes.Wine) : action.actionType switch
        {
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Answer => actor is null ? (Course, Tone.Plum.Middle) : action.IsInHand ? (Hand, Tone.Blue.Middle) : ("back-forth", Tone.Orange.Deep),
            _ => (Blow, Tone.Red.Middle),
        };
        var own = others.Find(told => told.who == new Target(turn.photonViewID, NoCard));
        var isArmed = icon == Blow && !own.IsNothing && IsWeapon(actor);
        return new(icon, color, Show(actor), power, ShowAll(told => told.fate != Fate.Comes && !(isArmed && told == own)), ShowAll(static told => told.fate == Fate.Comes))
        {
            Holder = isArmed ? Show(own) : null,
            Weight = (action.actionType == ActionType.PlayHandCard ? Decisive : 0) + (action.outcomes.Exists(static told => told.fate == Fate.Falls) ? Decisive : 0)
                + (action.outcomes.Exists(told => told is { life: < 0, fate: Fate.Stays } && HasFallen(told.who)) ? Telling : 0) - action.outcomes.Sum(static told => Math.Min(0, told.life)),
        };

        bool HasFallen(Target who) => turn.turnActions.Exists(other => other.outcomes.Exists(told => told.fate == Fate.Falls && told.who == who));

        Participant? Show(Outcome? told) => told is { } who ? Participant.Of(match, who) : null;

        List<Participant> ShowAll(Predicate<Outcome> isMeant) => [.. others.FindAll(isMeant).SelectMany(static told => told.Parts).Select(told => Participant.Of(match, told))];
    }

    static bool IsWeapon(Outcome? who) => who is { } striker && striker.who.cardID != NoCard
        && CardService.instance.GetShownCard(striker.who.cardID).Card.cardType?.cardTypeEnum == CardTypesEnum.Weapon;

    static (Outcome? Actor, List<Outcome> Others) Read(GameState match, Turn turn, TurnAction action)
    {
        var (actor, reached) = action.Tell(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        // Whoever strikes with bare paws is hurt himself.
        List<Outcome> others = [.. (actor is { } first ? reached.Prepend(first) : reached).Select(Unmask)
            .GroupBy(static told => told.who).Select(static same => same.Aggregate(static (one, other) => one + other))];
        if (actor is not null)
        {
            // That whoever is played comes to the table goes without saying.
            actor = others[0].fate == Fate.Comes ? others[0] with { fate = Fate.Stays } : others[0];
            others.RemoveAt(0);
        }
        if (action.IsOpen)
            return (actor, others);
        // Nobody stands there without a reason. When nothing at all has come of it, they say so.
        var changed = others.FindAll(static told => told is { IsNothing: false } or { IsSpared: true });
        return (actor, changed.Count > 0 || actor is { IsNothing: false } ? changed : others.ConvertAll(static told => told with { IsUnchanged = true }));
    }

    /// <summary>Paws are no weapon that anybody would know: who strikes with them is the hero himself.</summary>
    static Outcome Unmask(Outcome told) => told.who.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? told with { who = new(told.who.photonViewID, NoCard), life = 0, fate = Fate.Stays } : told;
}
