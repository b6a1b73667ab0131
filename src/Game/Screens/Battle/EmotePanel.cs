/*
 * Builds the emote interface below a given root and hands each piece to the EmoteManager on the
 * same area. The shade lies over the bubbles and under the panel, so a press beside the panel
 * reaches the cancel button. Choosing or cancelling first informs the manager and then switches
 * the shade off, and with it the cancel button.
 */
namespace Korvu.Game.Screens.Battle;

/// <summary>The panel in which the player chooses an emote, and the bubbles that show the players' emotes.</summary>
static class EmotePanel
{
    const float EmoteSize = 220;

    public static EmoteManager AddTo(SceneObject root)
    {
        var area = root.AddArea("Emotes");
        area.Fill();
        return area.Object.Add<EmoteManager>(manager =>
        {
            // The bubbles are added before the panel, because the panel must cover them.
            (manager.playerEmoteObject, manager.playerEmote) = AddBubble(new(0, 0), new(420, 560));
            (manager.enemyEmoteObject, manager.enemyEmote) = AddBubble(new(1, 1), new(-600, -110));
            // Added after the bubbles and before the board, so that it covers the former but not
            // the emotes to choose from.
            var overlay = area.Object.AddArea("Shade");
            overlay.Fill(-600, -600, -600, -600);
            manager.emoteBlackOverlay = overlay.Object.Add<Image>(image => image.Color = Theme.Ink.WithAlpha(0));
            overlay.Object.Add<FocusScope>();
            manager.cancelButton = overlay.Object.Add<Button>().WithShortcut(Engine.Inputs.Key.Escape);
            manager.cancelButton.OnClick += () =>
            {
                manager.UI_CancelEmote();
                overlay.Object.SetActive(false);
            };
            var panel = area.Object.AddWoodBoard(Palette.Plum, hasRivets: true);
            panel.Area.Place(new(0.5f), default, new(800, 560));
            for (var i = 0; i < manager.selectedEmotes.Length; i++)
            {
                // The handlers share the loop variable, so without this copy each would pass its
                // final value.
                var emoteIndex = i;
                var emoteImage = panel.Object.AddImage(Sprite.White, manager.selectedEmotes[i]);
                emoteImage.IsRaycastTarget = true;
                // Three columns around the middle, filled row by row with integer division: index
                // 4 gives x = 0 and y = -125. A seventh emote would be centred at y = -375,
                // outside the board.
                emoteImage.Area.Place(new(0.5f), new((i % 3 - 1) * 246, (0.5f - i / 3) * 250),
                    new(EmoteSize), new(0.5f));
                emoteImage.Object.Add<Button>().OnClick += () =>
                {
                    manager.UI_SelectEmote(emoteIndex);
                    overlay.Object.SetActive(false);
                };
                manager.emoteImages.Add(emoteImage);
            }
            manager.emotePanel = panel.Object;
            SceneObject[] poppingParts = [panel.Object, manager.playerEmoteObject, manager.enemyEmoteObject];
            // The shade belongs to the panels but gets no pop animation.
            manager.allPanels = [overlay.Object, .. poppingParts];
            foreach (var part in poppingParts)
                part.AddPopAnimation();
            manager.ResetPanel();
        });

        (SceneObject, Image) AddBubble(Vector2 anchor, Vector2 position)
        {
            var bubble = area.Object.AddImage(Sprite.White, "Bubble");
            bubble.Area.Place(anchor, position, new(EmoteSize));
            return (bubble.Object, bubble);
        }
    }
}
