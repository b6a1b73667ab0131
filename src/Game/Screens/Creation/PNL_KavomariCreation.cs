using Korvu.Audio;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>Where a creature steps out of the shadows and into the player's dojo. Each opening has a page of its own.</summary>
public sealed class PNL_KavomariCreation : UIPanel
{
    const int None = -1;

    Template page = KorvCreation_Appearance.Template;
    Template? overridePage;
    Action? callback;
    GameBusyToken? undisturbed;
    int korvuID = None, disciplineID = None;

    public static UIPanelReference Template => UIPanelReference.Of<PNL_KavomariCreation>(Hub_UIPanelIds.KavomariCreation, static panel =>
    {
        // It may come over any screen, and keys are not for those behind it.
        panel.Object.Add<FocusScope>();
        Scenery.AddTo(panel.Object, "bamboo");
    });

    public UI_KavomariCreation_RTManager RTManager { get; private set; } = null!;

    public UI_DisciplineCardPack_RTManager RTManagerCardPack { get; private set; } = null!;

    public KorvCreation_Appearance? korvuAppreance { get; private set; }

    /// <summary>The next opening finishes a creature that the player owns already, and tells when it is over.</summary>
    public void Setup(Action? _callback, int _kavomariID, int _discipline) => (callback, korvuID, disciplineID) = (_callback, _kavomariID, _discipline);

    /// <summary>The next opening, and only that one, has another page.</summary>
    public void OverrideNextPanel(Template template) => overridePage = template;

    protected override void OnInit()
    {
        RTManager = Make<UI_KavomariCreation_RTManager>(UI_KavomariCreation_RTManager.Template, UI_KavomariCreation_RTManager.Place);
        RTManagerCardPack = Make<UI_DisciplineCardPack_RTManager>(UI_DisciplineCardPack_RTManager.Template, UI_DisciplineCardPack_RTManager.Place);

        static T Make<T>(Template template, Vector3 place) where T : Component
        {
            var made = template.Instantiate<T>();
            made.Object.LocalPosition = place;
            made.Object.KeepAcrossScenes();
            made.Object.SetActive(false);
            return made;
        }
    }

    protected override void OnTurnOn()
    {
        // A challenge would tear the player away from whom he is meeting.
        undisturbed ??= GameBusyToken.Create();
        EventManager.Fire(this, new Au_KorvuCreation());
        RTManager.Object.SetActive(true);
        RTManagerCardPack.Object.SetActive(true);
        RemovePage();
        korvuAppreance = (overridePage ?? page).Instantiate<KorvCreation_Appearance>(Object);
        overridePage = null;
        korvuAppreance.Open(this, korvuID, disciplineID);
        (korvuID, disciplineID) = (None, None);
    }

    protected override void OnTurnOff()
    {
        undisturbed?.Release();
        undisturbed = null;
        // Nobody is left to deal with lost calls himself.
        NoInternetHandler.korvuCreationFlowInterupted = false;
        var done = callback;
        callback = null;
        done?.Invoke();
        RTManager.Object.SetActive(false);
        RTManagerCardPack.Object.SetActive(false);
        RemovePage();
    }

    void RemovePage()
    {
        korvuAppreance.OrNone()?.Object.Destroy();
        korvuAppreance = null;
    }
}
