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
/// The tutorial's match against Torvik. Every turn teaches something new, and in the fourth turn the player wins.
/// </summary>
static class MatchScript
{
    /// <summary>
    /// Exactly the damage that the player deals to Torvik: 5 with fighters in the third turn, and in the fourth turn 4
    /// with the stick and 3 with a fighter.
    /// </summary>
    public const int TorvikStamina = 12;

    // The player's cards.
    const int FirstFighter = 540, SecondFighter = 10, GingerSnap = 36, GnawedStick = 124;

    // Torvik's cards.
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
            DealCard(FirstFighter),
            Allow(PlayHandCard),
            Highlight((FirstFighter, CardCenter), CardPlayed),
            ShowPaw((FirstFighter, CardContent), Up, CardPlayed),
            Explain(LocIDs.Tut_Fighter_Card, (FirstFighter, CardRight), Left, CardPlayed),
            ForbidAll),
        PlayerEndsTurn(Explain(LocIDs.Tut_Sleeping_Fighter, (FirstFighter, CardLeft), Right, EndTurn)),

        Scene("Torvik sends a puppy",
            TorvikPlays(Puppy),
            TorvikEndsTurn),

        Scene("The first blow",
            Forbid(EnemyTargetable),
            Allow(AttackWithBoardCreature),
            Highlight((FirstFighter, CardCenter), FighterAttacked),
            Highlight((Puppy, CardCenter), FighterAttacked),
            ShowArrow((FirstFighter, CardCenter), (Puppy, CardCenter), FighterAttacked),
            Explain(LocIDs.Tut_Fighter_Attack_Ready, (FirstFighter, CardLeft), Right, FighterAttacked),
            ForbidAll,
            Explain(LocIDs.Tut_Fighters_Both_Damaged, (FirstFighter, CardLeft), Right)),

        Scene("How to read a card",
            DealCard(SecondFighter),
            PreviewCard(SecondFighter),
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
            ShowPaw((SecondFighter, CardContent), Up, CardPlayed),
            Explain(LocIDs.Tut_Dynamic_Fighter_Placement, (SecondFighter, CardRight), Left, CardPlayed),
            ForbidAll),
        PlayerEndsTurn(),

        Scene("Torvik hides behind a dummy",
            TorvikPlays(StrawDummy),
            TorvikEndsTurn),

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
            ShowArrow((SecondFighter, CardCenter), OpponentKorvu, FighterAttacked),
            Explain(LocIDs.Tut_Attack_Kavomari_Intro, (SecondFighter, CardLeft), Right, FighterAttacked),
            Explain(LocIDs.Tut_Reduce_Kavomari_Stamina, OpponentKorvu, Right, FighterAttacked),
            ForbidAll),
        PlayerEndsTurn(),

        Scene("Torvik strikes back",
            TorvikPlays(Hothead),
            TorvikAttacks(Hothead, FirstFighter),
            TorvikEndsTurn),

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
            // The paw points from the side, so that it does not cover the cost of the power.
            ShowPaw(PlayerPower, Right, KorvuPowerUsed),
            Explain(LocIDs.Tut_KorvPower_Turns, PlayerPower, Left, KorvuPowerUsed),
            ForbidAll,
            // Time for the player to see how the power increases the stick's attack.
            Pause(1.6f)),

        Scene("A Kavomari strikes",
            Allow(AttackWithWeapon),
            ShowArrow(PlayerKorvu, OpponentKorvu, AttackedWithWeapon),
            Explain(LocIDs.Tut_Kavomari_Weapon_Attack, PlayerWeapon, Left, AttackedWithWeapon),
            Explain(LocIDs.Tut_Durability_Reduces, PlayerWeapon, Left),
            ForbidAll),

        Scene("The last blow",
            Allow(AttackWithBoardCreature),
            Explain(LocIDs.Tut_Target_Glow, OpponentKorvu, Right, FighterAttacked),
            WaitFor(WaitForPlayerActionTypes.PlayerToCompletePostBattleResults),
            Say(LocIDs.Tut_Dialogue_Torvik_Defeat),
            FadeOut(0.5f)),
    ];

    /// <summary>Asks the player to end the turn, and waits until it has ended.</summary>
    /// <param name="explanation">Must stay until the turn has ended, because nothing else waits for it.</param>
    static InstructionSet PlayerEndsTurn(Instruction? explanation = null) => Scene("The turn is over",
        Allow(BlockablePlayerActions.EndTurnButton),
        ShowPaw(MatchAnchors.EndTurnButton, Up, EndTurn),
        explanation ?? WaitFor(WaitForPlayerActionTypes.PlayerToEndTurn),
        ForbidAll);
}
