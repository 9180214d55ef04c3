using Client.Features.Skills;
using Client.Ui.Sound;
using Scene;

namespace Client.Features.Rewards;

/// <summary>Something comes to light: a note for each mark of its rarity, each higher than the last, and a cheer for the rarest.</summary>
public static class RevealSound
{
    private const float SecondsBetweenNotes = 0.07f;

    public static int MarksOf(SkillRarity rarity) => rarity == SkillRarity.Core ? 1 : (int)rarity + 1;

    public static void Play(World world, SkillRarity rarity)
    {
        var marks = MarksOf(rarity);
        for (var mark = 1; mark <= marks; mark++)
        {
            var note = $"note-{mark}";
            world.Tweens.Delay((mark - 1) * SecondsBetweenNotes, () => InterfaceSound.Play(note)).InRealTime();
        }

        if (rarity is SkillRarity.Legendary or SkillRarity.Mythic)
        {
            InterfaceSound.Play("cheer-short");
        }
    }
}
