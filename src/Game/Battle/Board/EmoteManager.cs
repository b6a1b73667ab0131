/*
 * Lets the player pick an emote and shows the emotes of both sides in speech bubbles.
 * UI_OpenEmotePanel blocks battle input, and UI_CancelEmote or UI_SelectEmote closes the panel and
 * allows input again. A selected emote is shown locally and its id is sent to the other players,
 * while PlayEmote shows an emote in the enemy's bubble. Both ways run ShowBriefly, and one routine
 * field per side keeps a bubble from being started twice.
 */
using Korvu.Engine.Storage;
using Korvu.Engine.Tweens;
using Korvu.Game.Audio;
using Korvu.Game.UI.Tweening;
using Quorvell.Singleton;

namespace Korvu.Cards;

public sealed class EmoteManager : MonoSingleton<EmoteManager>
{
    const float EmoteSeconds = 3, OverlayOpacity = 0.7f, OverlayFadeSeconds = 0.5f;

    static readonly string[] EmoteNames = ["Greeting", "WellPlayed", "Thanks", "Wow", "Oops", "Threaten"];

    public Button cancelButton = null!;
    public SceneObject emotePanel = null!;
    public Image emoteBlackOverlay = null!;

    /// <summary>The id of an emote is the index of its name in this array.</summary>
    public string[] selectedEmotes = EmoteNames;
    public List<Image> emoteImages = [];
    public SceneObject playerEmoteObject = null!, enemyEmoteObject = null!;
    public Image playerEmote = null!, enemyEmote = null!;
    public List<SceneObject> allPanels = [];

    Routine? playerEmoteRoutine, enemyEmoteRoutine;

    /// <summary>
    /// Runs before the first instance exists, so the sprites are registered before LoadSprite asks
    /// for them.
    /// </summary>
    static EmoteManager()
    {
        foreach (var name in EmoteNames)
        {
            var sprite = new Sprite(256, 256,
                canvas => new Cutout(Cutout.LoadPicture("emote-" + name)) { RimWidth = 8 }
                    .Paint(canvas, new(22, 18, 234, 238)));
            // The loader captures the finished sprite object, so repeated loads return the same
            // one.
            Resources.Register("Emotes/" + name, () => sprite);
        }
    }

    public EmoteManager() => preventDestroyOnLoad = false;

    public void UI_OpenEmotePanel()
    {
        SetEmoteSprites();
        emoteBlackOverlay.Object.SetActive(true);
        // Starts from transparent each time; otherwise a second opening would begin at the opacity
        // the last fade reached.
        emoteBlackOverlay.Color = emoteBlackOverlay.Color.WithAlpha(0);
        emoteBlackOverlay.FadeTo(OverlayOpacity, OverlayFadeSeconds);
        Show(emotePanel);
        SetBattleInputEnabled(false);
        cancelButton.IsInteractable = true;
        World.Audio.Play("OpenEmotePanel");
    }

    public void UI_CancelEmote()
    {
        Hide(emotePanel);
        SetBattleInputEnabled(true);
        cancelButton.IsInteractable = false;
        World.Audio.Play("CancelEmote");
    }

    public void UI_SelectEmote(int id)
    {
        Hide(emotePanel);
        // The pattern holds when no routine has run yet or the last one is done. While a bubble is
        // still up, a new choice only closes the panel and is neither shown nor sent.
        if (playerEmoteRoutine is not { IsDone: false } && IsValidId(id))
        {
            playerEmoteRoutine = StartRoutine(ShowBriefly(playerEmoteObject, playerEmote, id, "PlayerEmote"));
            GameNetworkClient.Instance?.RaiseNetworkEvent(actorID: null, NetworkProtocol.SendEmote,
                Realtime.ReceiverGroup.Others, new SendEmoteMessage { emoteId = id }.SeralizeData());
        }
        SetBattleInputEnabled(true);
    }

    /// <summary>
    /// Drops the emote if the enemy's bubble is still showing or if the id is out of range, since
    /// LoadSprite would index the array with it.
    /// </summary>
    public void PlayEmote(int id)
    {
        if (enemyEmoteRoutine is not { IsDone: false } && IsValidId(id))
            enemyEmoteRoutine = StartRoutine(ShowBriefly(enemyEmoteObject, enemyEmote, id, "EnemyEmote"));
    }

    public void ResetPanel()
    {
        foreach (var panel in allPanels)
            panel.SetActive(false);
    }

    protected override void Start()
    {
        SetEmoteSprites();
        World.Canvases.PaintAhead(emotePanel);
    }

    void SetEmoteSprites()
    {
        // The list may not hold more images than selectedEmotes has names, or LoadSprite would
        // read past the end of the array.
        for (var i = 0; i < emoteImages.Count; i++)
            emoteImages[i].Sprite = LoadSprite(i);
    }

    bool IsValidId(int id) => id >= 0 && id < selectedEmotes.Length;

    Sprite LoadSprite(int id) => Resources.Load<Sprite>("Emotes/" + selectedEmotes[id]) ?? Sprite.White;

    /// <summary>
    /// The routine stays unfinished for the 3 seconds that the bubble is up, and this is what the
    /// checks of IsDone rely on. The bubble's identity decides whose voice is played.
    /// </summary>
    IEnumerator ShowBriefly(SceneObject bubble, Image image, int id, string soundId)
    {
        image.Sprite = LoadSprite(id);
        Show(bubble);
        World.Audio.Play(soundId);
        World.Audio.Play(EmoteVoices.GetSoundId(selectedEmotes[id], isLocalPlayer: bubble == playerEmoteObject));
        yield return Wait.Seconds(EmoteSeconds);
        Hide(bubble);
    }

    static void Show(SceneObject item)
    {
        if (item.Get<ShowHideTweenAnimator>() is { } animator)
            animator.Show();
        else
            item.SetActive(true);
    }

    static void Hide(SceneObject item)
    {
        if (item.Get<ShowHideTweenAnimator>() is { } animator)
            animator.Hide();
        else
            item.SetActive(false);
    }

    /// <summary>
    /// Does nothing when there is no gameplay screen.
    /// </summary>
    static void SetBattleInputEnabled(bool isEnabled)
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.inputEnabled = isEnabled;
    }
}
