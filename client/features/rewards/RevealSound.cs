using Client.Features.Skills;
using Client.Ui.Sound;
using Scene;

namespace Client.Features.Rewards;

/// <summary>Something comes to light: a note for each mark of its rarity, each higher than the last, and a cheer for the rarest.</summary>
public static class RevealSound
{
    private const float SecondsBetweenNotes = 0.07f;

    public static void Play(World world, SkillRarity rarity)
    {
        for (var mark = 1; mark <= rarity.Marks(); mark++)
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
