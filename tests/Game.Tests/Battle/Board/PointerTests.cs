using System.Numerics;
using Korvu.Cards;
using Korvu.Gameplay;
using Korvu.Records;
using static Korvu.Records.GameEnums;

namespace Korvu.Game.Tests.Battle.Board;

/// <summary>A battle as a finger plays it.</summary>
public sealed class PointerTests
{
    static readonly Vector2 Table = new(640, 330), Nowhere = new(560, 470);

    [Fact]
    public void A_finger_plays_a_turn()
    {
        using var arena = new Arena();
        var (finger, film) = (new Finger(arena), arena.Film(4));
        void Watch(int frames, float apart)
        {
            for (var i = 0; i < frames; i++)
            {
                finger.Rest(apart);
                film.Take(1, 0);
            }
        }

        finger.Move(Finger.On(Hand(view => true)!), 0.2f);
        Watch(2, 0.1f);
        finger.Move(Finger.On(Hand(view => view.card.cardType == CardTypesEnum.Spell)!), 0.2f);
        Watch(2, 0.2f);
        film.Save("finger-read", 1280);

        // Held, a card shows itself large; it stays until a tap.
        var card = Hand(view => true)!;
        finger.Press(Finger.On(card));
        Watch(4, 0.15f);
        finger.LetGo();
        Watch(2, 0.3f);
        finger.Tap(Nowhere);
        Watch(2, 0.3f);
        film.Save("finger-hold", 640);

        // An attack.
        var attacker = (BoardCreature)Arena.Own.BoardCards.First(view => ((BoardCreature)view).CardPlayable(true));
        var target = attacker.GetTargets().OfType<BoardCreature>().First(view => view is not PlayerAvatar);
        finger.Press(Finger.On(attacker));
        finger.Move(Table, 0.2f);
        Watch(1, 0.02f);
        finger.Move(Finger.On(target) + new Vector2(0, 20), 0.2f);
        Watch(2, 0.1f);
        film.Save("finger-aim", 1280);
        finger.LetGo();
        Watch(13, 0.1f);
        film.Save("finger-attack", 640);
        finger.Rest(2);

        var spell = Hand(view => view.card.cardType == CardTypesEnum.Spell && view.RequireHandTargeting() && view.CardPlayable(true));
        if (spell != null)
        {
            finger.Press(Finger.On(spell));
            finger.Move(Table, 0.3f);
            Watch(3, 0.1f);
            film.Save("finger-aimspell", 1280);
            finger.Move(Nowhere + new Vector2(0, 150), 0.3f);
            Watch(1, 0.1f);
            finger.LetGo();
            Watch(4, 0.2f);
            finger.Press(Finger.On(spell));
            finger.Move(Table, 0.3f);
            finger.Move(Finger.On(spell.GetTargets(false)[0]), 0.2f);
            Watch(1, 0.1f);
            finger.LetGo();
            Watch(15, 0.15f);
            film.Save("finger-spell", 640);
        }
        finger.Rest(1);
        var fighter = Hand(view => view.card.cardType == CardTypesEnum.Fighter && view.CardPlayable(true));
        if (fighter != null)
        {
            finger.Press(Finger.On(fighter));
            finger.Move(Table + new Vector2(30, 20), 0.3f);
            Watch(4, 0.1f);
            finger.LetGo();
            Watch(12, 0.1f);
            film.Save("finger-fighter", 640);
        }
        finger.Rest(1);
        finger.Tap(new(274, 525));
        Watch(8, 0.2f);
        finger.Tap(new(1165, 360));
        Watch(24, 0.25f);
        film.Save("finger-end", 640);
    }

    static CardView? Hand(Func<CardView, bool> isWanted) => Arena.Own.HandCards.OfType<CardView>().FirstOrDefault(isWanted);
}
