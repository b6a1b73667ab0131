/*
 * Shows a list of traits over its parent and reports the row that the player chooses. One picker
 * serves several dropdowns: each call of Open replaces the category, the names and the callback.
 * The list fills its rows through FillRow, and a click closes the sheet and then calls the current
 * callback.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Screens.Collection;

/// <summary>The traits of one category, such as fur. The player chooses one of them or "Any trait".</summary>
sealed class TraitPicker : Component
{
    CellLayout rows = null!;
    List<string> traits = [];
    string category = "";
    Action<int>? onRowChosen;

    public static TraitPicker AddTo(SceneObject parent)
    {
        var sheet = parent.AddPaper();
        sheet.Area.Fill(left: 24, bottom: 24, right: 24, top: 72);
        sheet.Object.Add<FocusScope>();
        return sheet.Object.Add<TraitPicker>(list =>
        {
            list.rows = sheet.Object.AddList(new(300, 72), cell => CreateRow(cell, list), list.FillRow,
                spacing: 12, padding: 18);
            sheet.Object.AddCloseButton(list.Close);
            // The sheet stays hidden until Open is called.
            list.Object.SetActive(false);
        });
    }

    /// <param name="onRowChosen">Receives 0 for "Any trait", or 1 for the first trait.</param>
    public void Open(string category, List<string> traits, Action<int> onRowChosen)
    {
        (this.category, this.traits, this.onRowChosen) = (category, traits, onRowChosen);
        Object.SetActive(true);
        // FillRow reads the fields set above, so they must be set before the rows change. Three
        // traits need four rows, because "Any trait" comes first.
        rows.Count = traits.Count + 1;
        rows.ScrollToCell(0, atOnce: true);
        EventManager.Fire(this, new Au_In());
    }

    public void Close() => Object.SetActive(false);

    static Row CreateRow(SceneObject cell, TraitPicker list)
    {
        var label = PF_TraitDisplay.AddTo(cell);
        label.Area.Fill();
        var row = new Row(label);
        label.MakeClickable(() =>
        {
            // The row's index is read at the time of the click, because FillRow can assign the row
            // another index after it was created.
            list.Close();
            list.onRowChosen?.Invoke(row.Index);
        });
        return row;
    }

    void FillRow(Row row, int index)
    {
        const int anyTraitIndex = 0;
        row.Index = index;
        // Row 0 has no entry in the list, so row 1 shows traits[0].
        if (index == anyTraitIndex)
            row.Label.ShowAnyTrait(category);
        else
            row.Label.Setup(traits[index - 1], category);
    }

    sealed record Row(PF_TraitDisplay Label)
    {
        public int Index { get; set; }
    }
}
