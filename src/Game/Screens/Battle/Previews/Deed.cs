using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>An entry of the match's history as it is shown. It needs the match no more, which may be over by then.</summary>
/// <param name="Actor">None for what comes of the course of the match, and for a power.</param>
sealed record Deed(string Icon, Color Color, Participant? Actor, RuntimePower? Power, List<Participant> Reached)
{
    const string Blow = "crossed-swords";

    public bool IsBlow => Icon == Blow;

    /// <summary>Between it and the one before lies a turn's end.</summary>
    public bool IsInNextTurn { get; private init; }

    /// <summary>What has happened in some turns, the oldest first. Whatever comes before the player's turn belongs to the opponent's.</summary>
    public static List<Deed> Of(GameState match, IEnumerable<Turn> turns)
    {
        var deeds = new List<Deed>();
        foreach (var turn in turns)
        {
            var isNext = deeds.Count > 0 && !turn.isPlayerTurn;
            foreach (var action in turn.Deeds)
            {
                deeds.Add(Of(match, turn, action) with { IsInNextTurn = isNext });
                isNext = false;
            }
        }
        return deeds;
    }

    public static Deed Of(GameState match, Turn turn, TurnAction action)
    {
        var (actor, reached) = action.Tell(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        actor = Unmask(actor);
        var everybody = reached.ConvertAll(told => Participant.Of(match, Unmask(told)));
        if (action.korvPowerUsed && match.GetPlayer(turn.photonViewID)?.korvPower is { } power)
            return new(HudSide.PowerMedal(power.powerReference).Icon, Dyes.Wine, null, power, everybody);
        var (icon, color) = action.actionType switch
        {
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Answer => action.cardID1 == NoCard ? ("sands-of-time", Tone.Plum.Middle) : ("back-forth", Tone.Orange.Deep),
            _ => (Blow, Tone.Red.Middle),
        };
        // That whoever is played comes to the table goes without saying.
        return new(icon, color, action.cardID1 == NoCard ? null : Participant.Of(match, actor.fate == Fate.Comes ? actor with { fate = Fate.Stays } : actor), null, everybody);
    }

    /// <summary>Paws are no weapon that anybody would know: who strikes with them is the hero himself.</summary>
    static Outcome Unmask(Outcome told) => told.who.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? told with { who = new(told.who.photonViewID, NoCard), life = 0, fate = Fate.Stays } : told;
}
