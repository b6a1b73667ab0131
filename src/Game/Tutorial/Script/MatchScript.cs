using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Anchors.CardAnchors;
using static Korvu.Game.Tutorial.Anchors.ContinueSourceEnum;
using static Korvu.Game.Tutorial.Anchors.MatchAnchors;
using static Korvu.Game.Tutorial.Instructions.BlockablePlayerActions;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;
using static Korvu.Game.Tutorial.Script.ScriptSteps;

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

    static Instruction ForbidAll =>
        Forbid(BlockablePlayerActions.EndTurnButton, PlayHandCard, AttackWithBoardCreature,
            AttackWithKorvuPower, AttackWithWeapon);

    public static List<InstructionSet> Scenes =>
    [
        Scene("The first fighter",
            FadeIn(0.5f),
            ForbidAll,
            StartMatch,
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_3),
            DealCard(ToeTapper),
            Allow(PlayHandCard),
            Highlight((ToeTapper, CardCenter), CardPlayed),
            ShowPaw((ToeTapper, CardContent), Up, CardPlayed),
            Explain(LocIDs.Tut_Fighter_Card, (ToeTapper, CardRight), Left, CardPlayed),
            ForbidAll),
        EndOfTurn(Explain(LocIDs.Tut_Sleeping_Fighter, (ToeTapper, CardLeft), Right, EndTurn)),

        Scene("Torvik sends a puppy",
            MasterPlays(Puppy),
            MasterEndsTurn),

        Scene("The first blow",
            Forbid(EnemyTargetable),
            Allow(AttackWithBoardCreature),
            Highlight((ToeTapper, CardCenter), FighterAttacked),
            Highlight((Puppy, CardCenter), FighterAttacked),
            ShowArrow((ToeTapper, CardCenter), (Puppy, CardCenter), FighterAttacked),
            Explain(LocIDs.Tut_Fighter_Attack_Ready, (ToeTapper, CardLeft), Right, FighterAttacked),
            ForbidAll,
            Explain(LocIDs.Tut_Fighters_Both_Damaged, (ToeTapper, CardLeft), Right)),

        Scene("How to read a card",
            DealCard(LoyalLollop),
            PreviewCard(LoyalLollop),
            Highlight(PreviewCardAttack),
            Explain(LocIDs.Tut_Attack, PreviewCardCenter, Left),
            Highlight(PreviewCardStamina),
            Explain(LocIDs.Tut_Stamina, PreviewCardCenter, Left),
            Highlight(PreviewCardCost),
            Explain(LocIDs.Tut_Cost, PreviewCardCenter, Left),
            HidePreview,
            Highlight(PlayerBark),
            Explain(LocIDs.Tut_Bark_Tokens, PlayerBark, Left),
            Allow(PlayHandCard),
            ShowPaw((LoyalLollop, CardContent), Up, CardPlayed),
            Explain(LocIDs.Tut_Dynamic_Fighter_Placement, (LoyalLollop, CardRight), Left, CardPlayed),
            ForbidAll),
        EndOfTurn(),

        Scene("Torvik hides behind a dummy",
            MasterPlays(StrawDummy),
            MasterEndsTurn),

        Scene("Out of the way",
            Highlight((StrawDummy, CardCenter)),
            Explain(LocIDs.Tut_Fighter_Passive_Intro, (StrawDummy, CardLeft), Right),
            DealCard(GingerSnap),
            Allow(PlayHandCard),
            ShowPaw((GingerSnap, CardContent), Up, CardPlayed),
            Explain(LocIDs.Tut_Spell_Card, (GingerSnap, CardRight), Left, CardPlayed),
            ForbidAll),

        Scene("The way is clear",
            new BlockActionsInstruction { actionsToUnBlock = [EnemyTargetable, AttackWithBoardCreature] },
            ShowArrow((LoyalLollop, CardCenter), OpponentKorvu, FighterAttacked),
            Explain(LocIDs.Tut_Attack_Kavomari_Intro, (LoyalLollop, CardLeft), Right, FighterAttacked),
            // The second attack has no demonstration.
            Explain(LocIDs.Tut_Reduce_Kavomari_Stamina, OpponentKorvu, Right, FighterAttacked),
            ForbidAll),
        EndOfTurn(),

        Scene("Torvik strikes back",
            MasterPlays(Hothead),
            MasterAttacks(Hothead, ToeTapper),
            MasterEndsTurn),

        Scene("A weapon",
            DealCard(GnawedStick),
            Allow(PlayHandCard),
            ShowPaw((GnawedStick, CardContent), Up, CardPlayed),
            Explain(LocIDs.Tut_Weapon_Card, (GnawedStick, CardRight), Left, CardPlayed),
            ForbidAll),

        Scene("The power",
            HidePreview,
            Say(LocIDs.Tut_Dialogue_Torvik_KorvPower_Intro_1),
            Say(LocIDs.Tut_Dialogue_Torvik_KorvPower_Intro_2),
            Allow(AttackWithKorvuPower),
            Highlight(PlayerPower, KorvuPowerUsed),
            // The paw comes from the side, because the cost of the power is shown above it.
            ShowPaw(PlayerPower, Right, KorvuPowerUsed),
            Explain(LocIDs.Tut_KorvPower_Turns, PlayerPower, Left, KorvuPowerUsed),
            ForbidAll,
            // Gives the player time to see how the stick's attack grows.
            Pause(1.6f)),

        Scene("A Kavomari strikes",
            Allow(AttackWithWeapon),
            ShowArrow(PlayerKorvu, OpponentKorvu, WeaponAttacked),
            Explain(LocIDs.Tut_Kavomari_Weapon_Attack, PlayerWeapon, Left, WeaponAttacked),
            Explain(LocIDs.Tut_Durability_Reduces, PlayerWeapon, Left),
            ForbidAll),

        // This scene has no explanations, because the player knows everything by now.
        Scene("The last blow",
            Allow(AttackWithBoardCreature),
            Explain(LocIDs.Tut_Target_Glow, OpponentKorvu, Right, FighterAttacked),
            WaitFor(WaitForPlayerActionTypes.PlayerToCompletePostBattleResults),
            Say(LocIDs.Tut_Dialogue_Torvik_Defeat),
            FadeOut(0.5f)),
    ];

    /// <summary>Ends the turn, with an optional explanation first.</summary>
    static InstructionSet EndOfTurn(Instruction? explanation = null) => Scene("The turn is over",
        Allow(BlockablePlayerActions.EndTurnButton),
        ShowPaw(MatchAnchors.EndTurnButton, Up, EndTurn),
        explanation ?? WaitFor(WaitForPlayerActionTypes.PlayerToEndTurn),
        ForbidAll);
}
