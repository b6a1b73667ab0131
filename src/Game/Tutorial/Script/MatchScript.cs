/*
 * Lists the steps of a scripted match in which both sides' draws and Torvik's moves are fixed. In
 * a typical turn of the player a card is drawn, one kind of move is allowed, hints show what to
 * do, and all moves are forbidden again once the player has done it. PlayerEndsTurn builds the
 * scene between the player's turn and Torvik's. Card ids tie the steps together: the id that is
 * drawn or played also locates the hints on that card.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using static Korvu.Game.Tutorial.Anchors.CardAnchors;
using static Korvu.Game.Tutorial.Anchors.ContinueSourceEnum;
using static Korvu.Game.Tutorial.Anchors.MatchAnchors;
using static Korvu.Game.Tutorial.Instructions.BlockablePlayerActions;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;
using static Korvu.Game.Tutorial.Script.ScriptSteps;

namespace Korvu.Game.Tutorial.Script;

/// <summary>The tutorial's match against Torvik.</summary>
static class MatchScript
{
    /// <summary>Must equal the damage that the player deals to Torvik in this match.</summary>
    public const int TorvikStamina = 12;

    // The ids of the player's cards.
    const int FirstFighter = 540, SecondFighter = 10, GingerSnap = 36, GnawedStick = 124;

    // The ids of Torvik's cards.
    const int Puppy = 2, StrawDummy = 3, Hothead = 35;

    /// <summary>
    /// Covers the five moves of the player but not EnemyTargetable. That block is set in "The first
    /// blow", outlasts each use of this step and is lifted only in "The way is clear". In a scene
    /// this step must follow one that waits for the player's action; directly after a highlight, a
    /// paw or an arrow it would take the move away too early. The class name before EndTurnButton
    /// is needed because MatchAnchors has a member of the same name.
    /// </summary>
    static Instruction ForbidAllMoves =>
        Forbid(BlockablePlayerActions.EndTurnButton, PlayHandCard, AttackWithBoardCreature,
            AttackWithKorvuPower, AttackWithWeapon);

    /// <summary>
    /// The callout at the end of a group of hints holds up the script, while the highlights, paws
    /// and arrows before it do not. With FirstFighter, for example, the highlight, the paw and the
    /// callout all start together and end with CardPlayed, and only then does ForbidAllMoves run. A
    /// card must be drawn or played before a hint can point at it. PlayerEndsTurn without an
    /// explanation waits for the end of the turn by itself. A change to the player's attacks
    /// changes the damage, so TorvikStamina must change with it.
    /// </summary>
    public static List<InstructionSet> Scenes =>
    [
        Scene("The first fighter",
            FadeIn(seconds: 0.5f),
            ForbidAllMoves,
            StartMatch,
            Say(LocIDs.Tut_Dialogue_Torvik_Battle_Intro_3),
            PlayerDraws(FirstFighter),
            Allow(PlayHandCard),
            Highlight((FirstFighter, CardCenter), CardPlayed),
            PointWithPaw((FirstFighter, CardContent), Up, CardPlayed),
            PointAndExplain(LocIDs.Tut_Fighter_Card, (FirstFighter, CardRight), Left, CardPlayed),
            ForbidAllMoves),
        PlayerEndsTurn(PointAndExplain(LocIDs.Tut_Sleeping_Fighter, (FirstFighter, CardLeft), Right, EndTurn)),

        Scene("Torvik sends a puppy",
            TorvikPlays(Puppy),
            TorvikEndsTurn),

        Scene("The first blow",
            Forbid(EnemyTargetable),
            Allow(AttackWithBoardCreature),
            Highlight((FirstFighter, CardCenter), FighterAttacked),
            Highlight((Puppy, CardCenter), FighterAttacked),
            ShowArrow((FirstFighter, CardCenter), (Puppy, CardCenter), FighterAttacked),
            PointAndExplain(LocIDs.Tut_Fighter_Attack_Ready, (FirstFighter, CardLeft), Right, FighterAttacked),
            ForbidAllMoves,
            PointAndExplain(LocIDs.Tut_Fighters_Both_Damaged, (FirstFighter, CardLeft), Right)),

        Scene("How to read a card",
            PlayerDraws(SecondFighter),
            PreviewCard(SecondFighter),
            Highlight(PreviewCardAttack),
            PointAndExplain(LocIDs.Tut_Attack, PreviewCardCenter, Left),
            Highlight(PreviewCardStamina),
            PointAndExplain(LocIDs.Tut_Stamina, PreviewCardCenter, Left),
            Highlight(PreviewCardCost),
            PointAndExplain(LocIDs.Tut_Cost, PreviewCardCenter, Left),
            HidePreview,
            Highlight(PlayerBark),
            PointAndExplain(LocIDs.Tut_Bark_Tokens, PlayerBark, Left),
            Allow(PlayHandCard),
            PointWithPaw((SecondFighter, CardContent), Up, CardPlayed),
            PointAndExplain(LocIDs.Tut_Dynamic_Fighter_Placement, (SecondFighter, CardRight), Left, CardPlayed),
            ForbidAllMoves),
        PlayerEndsTurn(),

        Scene("Torvik hides behind a dummy",
            TorvikPlays(StrawDummy),
            TorvikEndsTurn),

        Scene("Out of the way",
            Highlight((StrawDummy, CardCenter)),
            PointAndExplain(LocIDs.Tut_Fighter_Passive_Intro, (StrawDummy, CardLeft), Right),
            PlayerDraws(GingerSnap),
            Allow(PlayHandCard),
            PointWithPaw((GingerSnap, CardContent), Up, CardPlayed),
            PointAndExplain(LocIDs.Tut_Spell_Card, (GingerSnap, CardRight), Left, CardPlayed),
            ForbidAllMoves),

        Scene("The way is clear",
            new BlockActionsInstruction { actionsToUnBlock = [EnemyTargetable, AttackWithBoardCreature] },
            ShowArrow((SecondFighter, CardCenter), OpponentKorvu, FighterAttacked),
            PointAndExplain(LocIDs.Tut_Attack_Kavomari_Intro, (SecondFighter, CardLeft), Right, FighterAttacked),
            PointAndExplain(LocIDs.Tut_Reduce_Kavomari_Stamina, OpponentKorvu, Right, FighterAttacked),
            ForbidAllMoves),
        PlayerEndsTurn(),

        Scene("Torvik strikes back",
            TorvikPlays(Hothead),
            TorvikAttacks(Hothead, FirstFighter),
            TorvikEndsTurn),

        Scene("A weapon",
            PlayerDraws(GnawedStick),
            Allow(PlayHandCard),
            PointWithPaw((GnawedStick, CardContent), Up, CardPlayed),
            PointAndExplain(LocIDs.Tut_Weapon_Card, (GnawedStick, CardRight), Left, CardPlayed),
            ForbidAllMoves),

        Scene("The power",
            // The player may have enlarged a fighter's card.
            HidePreview,
            Say(LocIDs.Tut_Dialogue_Torvik_KorvPower_Intro_1),
            Say(LocIDs.Tut_Dialogue_Torvik_KorvPower_Intro_2),
            Allow(AttackWithKorvuPower),
            Highlight(PlayerPower, KorvuPowerUsed),
            // A paw that points up would cover the cost of the power.
            PointWithPaw(PlayerPower, Right, KorvuPowerUsed),
            PointAndExplain(LocIDs.Tut_KorvPower_Turns, PlayerPower, Left, KorvuPowerUsed),
            ForbidAllMoves,
            // Time for the player to see how the power increases the stick's attack.
            Pause(seconds: 1.6f)),

        Scene("A Kavomari strikes",
            Allow(AttackWithWeapon),
            ShowArrow(PlayerKorvu, OpponentKorvu, AttackedWithWeapon),
            PointAndExplain(LocIDs.Tut_Kavomari_Weapon_Attack, PlayerWeapon, Left, AttackedWithWeapon),
            PointAndExplain(LocIDs.Tut_Durability_Reduces, PlayerWeapon, Left),
            ForbidAllMoves),

        Scene("The last blow",
            Allow(AttackWithBoardCreature),
            PointAndExplain(LocIDs.Tut_Target_Glow, OpponentKorvu, Right, FighterAttacked),
            WaitFor(WaitForPlayerActionTypes.PlayerToCompletePostBattleResults),
            Say(LocIDs.Tut_Dialogue_Torvik_Defeat),
            FadeOut(seconds: 0.5f)),
    ];

    /// <param name="explanation">A step that lasts until the player ends the turn.</param>
    static InstructionSet PlayerEndsTurn(Instruction? explanation = null) => Scene("The turn is over",
        Allow(BlockablePlayerActions.EndTurnButton),
        PointWithPaw(MatchAnchors.EndTurnButton, Up, EndTurn),
        explanation ?? WaitFor(WaitForPlayerActionTypes.PlayerToEndTurn),
        ForbidAllMoves);
}
