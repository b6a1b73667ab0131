namespace Korvu.Game.Screens.Battle;

/// <summary>The emotes that players send each other, and the speech bubbles beside their heroes.</summary>
static class EmotePanel
{
    const float Size = 220;

    public static EmoteManager AddTo(SceneObject root)
    {
        var table = root.AddArea("Emotes");
        table.Fill();
        return table.Object.Add<EmoteManager>(emotes =>
        {
            // The bubbles are added first, because the board with the emotes must cover them.
            (emotes.playerEmoteObject, emotes.playerEmote) = AddBubble(new(0, 0), new(420, 560));
            (emotes.enemyEmoteObject, emotes.enemyEmote) = AddBubble(new(1, 1), new(-600, -110));
            var overlay = table.Object.AddArea("Shade");
            overlay.Fill(-600, -600, -600, -600);
            emotes.emoteBlackOverlay = overlay.Object.Add<Image>(image => image.Color = Theme.Ink.WithAlpha(0));
            overlay.Object.Add<FocusScope>();
            emotes.cancelButton = overlay.Object.Add<Button>().WithShortcut(Engine.Inputs.Key.Escape);
            emotes.cancelButton.OnClick += () =>
            {
                emotes.UI_CancelEmote();
                overlay.Object.SetActive(false);
            };
            var board = table.Object.AddBoard(Palette.Plum, hasRivets: true);
            board.Area.At(new(0.5f), default, new(800, 560));
            for (var i = 0; i < emotes.selectedEmotes.Length; i++)
            {
                var id = i;
                var emoteImage = board.Object.AddImage(Sprite.White, emotes.selectedEmotes[i]);
                emoteImage.RaycastTarget = true;
                emoteImage.Area.At(new(0.5f), new((i % 3 - 1) * 246, (0.5f - i / 3) * 250), new(Size), new(0.5f));
                emoteImage.Object.Add<Button>().OnClick += () =>
                {
                    emotes.UI_SelectEmote(id);
                    overlay.Object.SetActive(false);
                };
                emotes.emoteImages.Add(emoteImage);
            }
            emotes.emotePanel = board.Object;
            emotes.allPanels = [overlay.Object, board.Object, emotes.playerEmoteObject, emotes.enemyEmoteObject];
            foreach (var part in emotes.allPanels.Skip(1))
                part.AddPopAnimation();
            emotes.ResetPanel();
        });

        (SceneObject, Image) AddBubble(Vector2 corner, Vector2 position)
        {
            var bubble = table.Object.AddImage(Sprite.White, "Bubble");
            bubble.Area.At(corner, position, new(Size));
            return (bubble.Object, bubble);
        }
    }
}
