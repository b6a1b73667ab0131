using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>An entry of the match's history as it is shown.</summary>
/// <param name="Actor">None for what comes of the course of the match, and for a power.</param>
sealed record Deed(string Icon, Color Color, Outcome? Actor, RuntimePower? Power, List<Outcome> Reached)
{
    const string Blow = "crossed-swords";

    public bool IsBlow => Icon == Blow;

    public static Deed Of(GameState match, Turn turn, TurnAction action)
    {
        var (actor, reached) = action.Tell(turn, match.GetOppositePlayer(turn.photonViewID)?.photonID ?? 0);
        (actor, reached) = (Unmask(actor), reached.ConvertAll(Unmask));
        if (action.korvPowerUsed && match.GetPlayer(turn.photonViewID)?.korvPower is { } power)
            return new(HudSide.PowerMedal(power.powerReference).Icon, Dyes.Wine, null, power, reached);
        var (icon, color) = action.actionType switch
        {
            ActionType.PlayHandCard => ("card-play", Tone.Blue.Middle),
            ActionType.MoveToGraveyard => ("tombstone", Tone.Plum.Middle),
            ActionType.Answer => action.cardID1 == NoCard ? ("sands-of-time", Tone.Plum.Middle) : ("back-forth", Tone.Orange.Deep),
            _ => (Blow, Tone.Red.Middle),
        };
        // That whoever is played comes to the table goes without saying.
        return new(icon, color, action.cardID1 == NoCard ? null : actor.fate == Fate.Comes ? actor with { fate = Fate.Stays } : actor, null, reached);
    }

    /// <summary>Paws are no weapon that anybody would know: who strikes with them is the hero himself.</summary>
    static Outcome Unmask(Outcome told) => told.who.cardID.id == EquiptOrBuffWeapon.DefaultWeapon
        ? told with { who = new(told.who.photonViewID, NoCard), life = 0, fate = Fate.Stays } : told;
}
