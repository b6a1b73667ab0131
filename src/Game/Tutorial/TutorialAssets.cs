/*
 * Builds the templates that the tutorial needs and registers its data and instruction controllers
 * as resources. The battle screen and the creation page are existing templates, extended through
 * With by marker objects at the places the tutorial points to. Markers in the battle scene come
 * from AddMarker and lie in world space, while those for interface panels come from
 * ScreenSpaceMarker. Register has to run before the overlay data or a controller is looked up by
 * its resource path.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Controllers;
using Korvu.Game.Tutorial.Match;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Game.Tutorial.Script;

namespace Korvu.Game.Tutorial;

static class TutorialAssets
{
    /// <summary>
    /// Half the width and half the height of a card, measured from its centre. AddCardMarkers
    /// derives the marker positions from them.
    /// </summary>
    static readonly Vector2 HandCardHalfSize = new(0.72f, 1.02f), FighterHalfSize = new(0.7f, 0.95f);

    public static Template OpponentTemplate { get; } = new(nameof(FTUE_AIPlayer),
        static item => item.Add<FTUE_AIPlayer>());

    /// <summary>
    /// The base template already contains the tutorial's gameplay controller, and the changes below
    /// are applied to its root. The root must therefore carry both FTUE_GameplayController and
    /// GameplayUIManager, as neither lookup handles null.
    /// </summary>
    public static Template BattleScreen { get; } =
        BattleTemplates.CreateScreenTemplate<FTUE_GameplayController>().With(static root =>
        {
            // Despite its name, playerLife is the opponent's life.
            root.Get<FTUE_GameplayController>()!.playerLife = MatchScript.TorvikStamina;
            var screen = root.Get<GameplayUIManager>()!;
            // The offsets move the markers sideways from the centres of the plinths, 0.7 to the
            // right for the player and 0.8 to the left for the opponent.
            AddMarker(screen.playerPlinthTarget.Object, MatchAnchors.PlayerKorvu, new(0.7f, 0, 0));
            AddMarker(screen.opponentPlinthTarget.Object, MatchAnchors.OpponentKorvu, new(-0.8f, 0, 0));
            AddMarker(screen.playerDeck, MatchAnchors.PlayerDeck);
            // With gives an extended template, which must be stored back in the property, or the
            // screen would go on using card views without markers. The first child of the card
            // view is taken as its face, so the order of the children matters.
            screen.creatureCardViewPrefab =
                screen.creatureCardViewPrefab.With(static card =>
                    AddCardMarkers(card, face: card.Children[0], HandCardHalfSize));
            screen.spellCardViewPrefab =
                screen.spellCardViewPrefab.With(static card =>
                    AddCardMarkers(card, face: card.Children[0], HandCardHalfSize));
            // A fighter on the board has no separate face here, so the card itself is the parent
            // of all its markers.
            screen.boardCreaturePrefab =
                screen.boardCreaturePrefab.With(static card => AddCardMarkers(card, face: card, FighterHalfSize));
        });

    static Template ScreenSpaceMarker { get; } = new("Anchor", static item =>
    {
        // Gives the marker a RectTransform.
        RectTransform.Of(item);
        item.Add<AnchorMarker>();
    });

    static Template KorvuCreationPage { get; } = KorvCreation_Appearance.Template.With(static root =>
    {
        var page = root.Get<KorvCreation_Appearance>()!;
        page.DisciplineSelection.skipTransitionToDeckSelection = true;
        // Markers on hidden objects do not register themselves.
        root.Add<ManuallyRegisterSet>(set =>
        {
            foreach (var (anchor, target) in (ReadOnlySpan<(KorvCreationAnchors, SceneObject)>)
            [
                (KorvCreationAnchors.TraitButton, page.TraitRaritiesButton.Object),
                (KorvCreationAnchors.DisciplineButton, page.DisciplineSelection.DisciplinesArea.Object),
                (KorvCreationAnchors.PowersPageNextButton, page.PowersNextButton.Object),
                (KorvCreationAnchors.DisciplineSelectNextButton, page.DisciplineSelection.ConfirmButton.Object),
                (KorvCreationAnchors.Traits, page.TraitAreaForTutorial.Object),
                (KorvCreationAnchors.Powers, page.PowersAreaForTutorial.Object),
            ])
            {
                // The marker becomes a child of its target and fills it, so it follows the
                // target's position and size. Adding it to the set is what gets it registered
                // while the page is hidden.
                var marker = ScreenSpaceMarker.Instantiate<AnchorMarker>(target);
                marker.SetMarkerAnchor(anchor);
                RectTransform.Of(marker.Object).Fill();
                set.overlayAnchors.Add(marker);
            }
        });
    });

    /// <summary>
    /// The controllers get their scripts and prefabs in the callbacks, which run when the component
    /// is added and not during this call.
    /// </summary>
    public static void Register()
    {
        Resources.Register(OverlayData.ResourcePath, static () => OverlayData.Default);
        RegisterController<IntroInstructionController>(static controller =>
            controller.instructionSets = IntroScript.Scenes);
        RegisterController<MatchInstructionController>(static controller =>
            (controller.instructionSets, controller.ssAnchorMarkerPrefab) = (MatchScript.Scenes, ScreenSpaceMarker));
        RegisterController<KorvCreationInstructionController>(static controller =>
            (controller.instructionSets, controller.korvCreationOverride) = (CreationScript.Scenes, KorvuCreationPage));
        RegisterController<MainMenuInstructionController>(static controller =>
            (controller.instructionSets, controller.anchorMarkerPrefab) = (MenuScript.Scenes, ScreenSpaceMarker));
    }

    /// <summary>
    /// The resource path ends in the type's plain name, as in
    /// FTUEControllers/MatchInstructionController, so renaming a controller class also changes the
    /// path under which it is found.
    /// </summary>
    static void RegisterController<T>(Action<T> configure) where T : Component, new() =>
        Resources.Register($"FTUEControllers/{typeof(T).Name}",
            () => new Template(typeof(T).Name, item => item.Add(configure)));

    /// <summary>
    /// The position is relative to the parent. Without one, the marker sits at the parent's origin.
    /// </summary>
    static AnchorMarker AddMarker(SceneObject parent, OverlayAnchor anchor, Vector3 position = default) =>
        new SceneObject($"{anchor}", parent) { LocalPosition = position }
            .Add<AnchorMarker>(marker => (marker.anchor, marker.space) = (anchor, AnchorReplicationSpace.World));

    /// <summary>
    /// Cards lie in the plane of x and z, so the height of the card is applied to z. With a half
    /// size of (0.72, 1.02), the left and right markers are at x = -0.72 and 0.72, the top one at z
    /// = 1.02, the content at z = -0.51 and the image at z = 0.34.
    /// </summary>
    static void AddCardMarkers(SceneObject card, SceneObject face, Vector2 halfSize) => card.Add<CardAnchorSet>(set =>
    {
        foreach (var (parent, anchor, x, z) in (ReadOnlySpan<(SceneObject, CardAnchors, float, float)>)
        [
            (face, CardAnchors.CardLeft, -halfSize.X, 0), (face, CardAnchors.CardRight, halfSize.X, 0),
            (face, CardAnchors.CardTop, 0, halfSize.Y), (face, CardAnchors.CardCenter, 0, 0),
            // Not on the face, because the face grows on hover and would move the tutorial's paw-shaped pointer.
            (card, CardAnchors.CardContent, 0, -halfSize.Y / 2),
            (face, CardAnchors.CardImage, 0, halfSize.Y / 3),
        ])
        {
            var marker = AddMarker(parent, anchor, new(x, 0, z));
            // The marker leaves its registration to the CardAnchorSet, so it must also be added to
            // the set's list.
            marker.SetManualRegister(true);
            set.cardAnchors.Add(marker);
        }
    });
}
