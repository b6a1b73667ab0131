using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Anchors.CardAnchors;
using static Korvu.Game.Tutorial.Anchors.ContinueSourceEnum;
using static Korvu.Game.Tutorial.Anchors.MatchAnchors;
using static Korvu.Game.Tutorial.Instructions.BlockablePlayerActions;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;
using static Korvu.Game.Tutorial.Script.Cues;

namespace Korvu.Game.Tutorial.Script;

/// <summary>
/// The first match. Every turn teaches one thing. The numbers are chosen so that the player wins in the fourth turn:
/// every possible action then damages Torvik, and together they are exactly enough.
/// </summary>
static class MatchScript
{
    /// <summary>
    /// The fighters deal five damage in the third turn. In the fourth turn, the creature deals four with its stick and
    /// its power, and the last fighter three.
    /// </summary>
    public const int MasterStamina = 12;

    // The cards of the player, and then those of the master.
    const int ToeTapper = 540, LoyalLollop = 10, GingerSnap = 36, GnawedStick = 124;
    const int Puppy = 2, StrawDummy = 3, Hothead = 35;

    static Instruction NothingElse =>
        Forbid(BlockablePlayerActions.EndTurnButton, PlayHandCard, AttackWithBoardCreature,
            AttackWithKorvuPower, AttackWithWeapon);

    public static List<InstructionSet> Scenes =>
    [
        Scene("The first fighter",
            Light(0.5f),
            NothingElse,
            Begin,
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_3),
            Deal(ToeTapper),
            Allow(PlayHandCard),
            Spotlight((ToeTapper, CardCenter), CardPlayed),
            Paw((ToeTapper, CardContent), Up, CardPlayed),
            Tell(LocIDs.Tut_Fighter_Card, (ToeTapper, CardRight), Left, CardPlayed),
            NothingElse),
        EndOfTurn(Tell(LocIDs.Tut_Sleeping_Fighter, (ToeTapper, CardLeft), Right, EndTurn)),

        Scene("Torvik sends a puppy",
            MasterPlays(Puppy),
            MasterEndsTurn),

        Scene("The first blow",
            Forbid(EnemyTargetable),
            Allow(AttackWithBoardCreature),
            Spotlight((ToeTapper, CardCenter), FighterAttacked),
            Spotlight((Puppy, CardCenter), FighterAttacked),
            Lead((ToeTapper, CardCenter), (Puppy, CardCenter), FighterAttacked),
            Tell(LocIDs.Tut_Fighter_Attack_Ready, (ToeTapper, CardLeft), Right, FighterAttacked),
            NothingElse,
            Tell(LocIDs.Tut_Fighters_Both_Damaged, (ToeTapper, CardLeft), Right)),

        Scene("How to read a card",
            Deal(LoyalLollop),
            Show(LoyalLollop),
            Spotlight(PreviewCardAttack),
            Tell(LocIDs.Tut_Attack, PreviewCardCenter, Left),
            Spotlight(PreviewCardStamina),
            Tell(LocIDs.Tut_Stamina, PreviewCardCenter, Left),
            Spotlight(PreviewCardCost),
            Tell(LocIDs.Tut_Cost, PreviewCardCenter, Left),
            PutAway,
            Spotlight(PlayerBark),
            Tell(LocIDs.Tut_Bark_Tokens, PlayerBark, Left),
            Allow(PlayHandCard),
            Paw((LoyalLollop, CardContent), Up, CardPlayed),
            Tell(LocIDs.Tut_Dynamic_Fighter_Placement, (LoyalLollop, CardRight), Left, CardPlayed),
            NothingElse),
        EndOfTurn(),

        Scene("Torvik hides behind a dummy",
            MasterPlays(StrawDummy),
            MasterEndsTurn),

        Scene("Out of the way",
            Spotlight((StrawDummy, CardCenter)),
            Tell(LocIDs.Tut_Fighter_Passive_Intro, (StrawDummy, CardLeft), Right),
            Deal(GingerSnap),
            Allow(PlayHandCard),
            Paw((GingerSnap, CardContent), Up, CardPlayed),
            Tell(LocIDs.Tut_Spell_Card, (GingerSnap, CardRight), Left, CardPlayed),
            NothingElse),

        Scene("The way is clear",
            new BlockActionsInstruction { actionsToUnBlock = [EnemyTargetable, AttackWithBoardCreature] },
            Lead((LoyalLollop, CardCenter), OpponentKorvu, FighterAttacked),
            Tell(LocIDs.Tut_Attack_Kavomari_Intro, (LoyalLollop, CardLeft), Right, FighterAttacked),
            // The second attack has no demonstration.
            Tell(LocIDs.Tut_Reduce_Kavomari_Stamina, OpponentKorvu, Right, FighterAttacked),
            NothingElse),
        EndOfTurn(),

        Scene("Torvik strikes back",
            MasterPlays(Hothead),
            MasterAttacks(Hothead, ToeTapper),
            MasterEndsTurn),

        Scene("A weapon",
            Deal(GnawedStick),
            Allow(PlayHandCard),
            Paw((GnawedStick, CardContent), Up, CardPlayed),
            Tell(LocIDs.Tut_Weapon_Card, (GnawedStick, CardRight), Left, CardPlayed),
            NothingElse),

        Scene("The power",
            PutAway,
            Say(LocIDs.Tut_Dialogue_Torvik_KorvPower_Intro_1),
            Say(LocIDs.Tut_Dialogue_Torvik_KorvPower_Intro_2),
            Allow(AttackWithKorvuPower),
            Spotlight(PlayerPower, KorvuPowerUsed),
            // The paw comes from the side, because the cost of the power is shown above it.
            Paw(PlayerPower, Right, KorvuPowerUsed),
            Tell(LocIDs.Tut_KorvPower_Turns, PlayerPower, Left, KorvuPowerUsed),
            NothingElse,
            // Time to see how the stick's attack grows.
            Pause(1.6f)),

        Scene("A Kavomari strikes",
            Allow(AttackWithWeapon),
            Lead(PlayerKorvu, OpponentKorvu, WeaponAttacked),
            Tell(LocIDs.Tut_Kavomari_Weapon_Attack, PlayerWeapon, Left, WeaponAttacked),
            Tell(LocIDs.Tut_Durability_Reduces, PlayerWeapon, Left),
            NothingElse),

        // This scene has no explanations, because the player knows everything by now.
        Scene("The last blow",
            Allow(AttackWithBoardCreature),
            Tell(LocIDs.Tut_Target_Glow, OpponentKorvu, Right, FighterAttacked),
            Until(WaitForPlayerActionTypes.PlayerToCompletePostBattleResults),
            Say(LocIDs.Tut_Dialogue_Torvik_Defeat),
            Dark(0.5f)),
    ];

    /// <summary>Ends the turn, with an optional explanation first.</summary>
    static InstructionSet EndOfTurn(Instruction? why = null) => Scene("The turn is over",
        Allow(BlockablePlayerActions.EndTurnButton),
        Paw(MatchAnchors.EndTurnButton, Up, EndTurn),
        why ?? Until(WaitForPlayerActionTypes.PlayerToEndTurn),
        NothingElse);
}
