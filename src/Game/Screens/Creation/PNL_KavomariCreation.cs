/*
 * Hosts the content of the creation screen, holds a busy token while it is open and notifies a
 * callback when it closes. OnInit creates two managers that survive scene changes and are switched
 * on and off with the screen. Setup and OverrideNextPanel belong before the opening: OnTurnOn uses
 * up the ids and the replacement, and the callback is kept until OnTurnOff, so none of them carry
 * over to a later opening.
 */
using Korvu.Audio;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>The screen on which players create a Korvu.</summary>
public sealed class PNL_KavomariCreation : UIPanel
{
    /// <summary>
    /// Stands for a creature or discipline that Setup hasn't chosen.
    /// </summary>
    const int None = -1;

    Template defaultContent = KorvCreation_Appearance.Template;
    Template? replacementContent;
    Action? callback;
    GameBusyToken? busyToken;
    int korvuID = None, disciplineID = None;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_KavomariCreation>(Hub_UIPanelIds.KavomariCreation, static panel =>
        {
            // Screens behind this one must not react to keys.
            panel.Object.Add<FocusScope>();
            Scenery.AddTo(panel.Object, "bamboo");
        });

    public UI_KavomariCreation_RTManager RTManager { get; private set; } = null!;

    public UI_DisciplineCardPack_RTManager RTManagerCardPack { get; private set; } = null!;

    public KorvCreation_Appearance? korvuAppreance { get; private set; }

    /// <summary>
    /// The next time the screen opens, it reveals a Korvu that the player already owns. <c>_callback</c> is called when
    /// the screen closes.
    /// </summary>
    public void Setup(Action? _callback, int _kavomariID, int _discipline) =>
        (callback, korvuID, disciplineID) = (_callback, _kavomariID, _discipline);

    public void OverrideNextPanel(Template template) => replacementContent = template;

    protected override void OnInit()
    {
        RTManager = CreateRTManager<UI_KavomariCreation_RTManager>(UI_KavomariCreation_RTManager.Template,
            UI_KavomariCreation_RTManager.WorldPosition);
        RTManagerCardPack = CreateRTManager<UI_DisciplineCardPack_RTManager>(UI_DisciplineCardPack_RTManager.Template,
            UI_DisciplineCardPack_RTManager.WorldPosition);

        static T CreateRTManager<T>(Template template, Vector3 position) where T : Component
        {
            var manager = template.Instantiate<T>();
            manager.Object.LocalPosition = position;
            manager.Object.KeepAcrossScenes();
            manager.Object.SetActive(false);
            return manager;
        }
    }

    protected override void OnTurnOn()
    {
        // Keeps a token that is still held; overwriting it would lose the reference needed to
        // release it.
        busyToken ??= GameBusyToken.Create();
        EventManager.Fire(this, new Au_KorvuCreation());
        RTManager.Object.SetActive(true);
        RTManagerCardPack.Object.SetActive(true);
        RemoveContent();
        korvuAppreance = (replacementContent ?? defaultContent).Instantiate<KorvCreation_Appearance>(Object);
        // Cleared so that the replacement serves one opening and the next one uses the default
        // content again.
        replacementContent = null;
        // Open has to receive the ids before they are reset below.
        korvuAppreance.Open(this, korvuID, disciplineID);
        (korvuID, disciplineID) = (None, None);
    }

    protected override void OnTurnOff()
    {
        busyToken?.Release();
        busyToken = null;
        NoInternetHandler.korvuCreationFlowInterupted = false;
        // The field is cleared before the call, so a callback runs once, and a new callback that
        // it registers through Setup isn't wiped out afterwards.
        var onClosed = callback;
        callback = null;
        onClosed?.Invoke();
        RTManager.Object.SetActive(false);
        RTManagerCardPack.Object.SetActive(false);
        RemoveContent();
    }

    void RemoveContent()
    {
        // The content may already have been destroyed elsewhere, in which case there is nothing
        // left to destroy and only the reference is cleared.
        korvuAppreance.NullIfDestroyed()?.Object.Destroy();
        korvuAppreance = null;
    }
}
