using Korvu.Audio;
using Korvu.Engine.Audio;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>Plays the sound of a spell with an echo, which is stronger if the spell costs more mana.</summary>
public sealed class Au_SpellCard : Au_Card
{
    public int cardId;
    public int spellInstanceId;
    public string _cardType = "";
    public int mixerIndex;

    /// <summary>Needs eight entries, because <see cref="mixerIndex"/> runs from 0 to 7.</summary>
    public MixerGroup[] audioMixerGroup = [];

    public override void PopulateWithInfo(RuntimeCard _card)
    {
        base.PopulateWithInfo(_card);
        cardId = _card.cardId.id;
        spellInstanceId = _card.instanceId;
        _cardType = _card.definition.cardType?.name ?? "";
    }

    protected override void Start()
    {
        PopulateWithInfo(Get<SpellCardView>()!.card);
        mixerIndex = cardId % 8;
        EventManager.Listen<Au_SpellCardTrigger>(OnTrigger);
    }

    protected override void OnDestroy() => EventManager.RemoveListener<Au_SpellCardTrigger>(OnTrigger);

    void OnTrigger(object sender, Au_SpellCardTrigger cue)
    {
        if (cue.instance != spellInstanceId)
            return;
        audioMixerGroup[mixerIndex].Mixer.SetParameter("WetMixEcho", manaCost * 0.1f);
        World.Audio.Play("SpellActivate");
    }
}
